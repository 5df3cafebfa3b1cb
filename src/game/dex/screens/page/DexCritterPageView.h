#pragma once

#include "game/critters/TraitSprites.h"
#include "velmora/base/Enum.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/ui/PointerHandler.h"

namespace velmora {
class Image;
class Label;
class ParticleSystem;
class ScrollView;
} // namespace velmora

namespace critters {

class AsyncImage;
class DexRelativesView;
class DexSkillListView;
class DexSquareView;
class DexTraitTableView;
class IconCacheProvider;
class SkillTooltip;
class TabButton;
struct AreaData;
struct CharacterInformation;

ENUM(DexTab, Info, Battle);

// The dex's page of one species: its picture and facts, and below them two tabs, one with its story and related
// species, the other with its traits and skills. An undiscovered species shows question marks.
class DexCritterPageView final : public Component, public IPointerHandler {
public:
	Ref<DexSquareView> critterBigPicture;
	Ref<DexRelativesView> merges;
	Ref<DexRelativesView> ancestors;
	Ref<DexTraitTableView> traitTableView;
	Ref<DexSkillListView> passiveSkills;
	Ref<DexSkillListView> activeSkills;
	Ref<SkillTooltip> skillTooltip;

	// Scrolls to the top and selects the info tab. A species without a home hatches in the nest.
	void SetupCritterView(
		const CharacterInformation& species, bool isDiscovered, const AreaData* home, IconCacheProvider& icons);
	void SetActiveTab(DexTab tab);
	void HideSkillTooltip();
	IEventBinder<>& onTooltipHidden() { return tooltipHidden; }

	// Closes the tooltip on a tap anywhere else: taps on the tooltip and on skills are handled by those.
	void OnPointerClick(const Pointer&) override { HideSkillTooltip(); }
	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { ReleaseTraitSprites(); }

private:
	void ShowDiscovered(const CharacterInformation& species, const AreaData* home, IconCacheProvider& icons);
	void ShowUndiscovered();
	void ShowTraits(Traits traits);
	void ReleaseTraitSprites();
	void ConfigureCritterRarityParticles(const CharacterInformation& species, bool isDiscovered);

	Ref<ScrollView> critterScrollRect;
	Ref<Label> critterName;
	Ref<Label> critterDescription;
	Ref<Label> critterRarity;
	Ref<Label> critterLocation;
	Ref<Object> critterDescriptionRegion;
	Ref<Image> critterRarityFrame;
	Ref<ParticleSystem> critterRarityParticles;
	Ref<AsyncImage> critterRoleImage;
	Ref<Object> hiddenRoleText;
	Ref<Object> hiddenTraitText;
	std::vector<Ref<AsyncImage>> critterTraitImages;
	std::vector<TraitSprite> traitSprites;
	Ref<TabButton> infoButton;
	Ref<TabButton> battleButton;
	Ref<Object> infoTabContent;
	Ref<Object> battleTabContent;
	BindableEvent<> tooltipHidden;
};

} // namespace critters

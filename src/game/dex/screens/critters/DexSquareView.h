#pragma once

#include "game/dex/screens/critters/DexEntryState.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/math/Color.h"
#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/engine/ui/RecyclingCell.h"

namespace velmora {
class Button;
class Group;
class Image;
class Label;
class ParticleSystem;
} // namespace velmora

namespace critters {

class AsyncImage;
class IconCacheProvider;
struct AreaData;
struct CharacterInformation;

// A species in the dex: its baby and its adult in front of the area where it lives, and a button that collects its
// reward. Until they are caught, both are silhouettes. It serves as a cell of the grid, as the large picture of a
// species' page, and as a related species on that page.
class DexSquareView final : public Component, public RecyclingCell {
public:
	using Species = std::shared_ptr<const CharacterInformation>;

	// Without an area, the background does not change.
	void LayoutWithCharacterData(
		Species species, const DexEntryState& state, const AreaData* area, IconCacheProvider& icons, bool animate);
	const Species& character() const { return character_; }
	Vector3 rewardPosition() const;

	void SetAnimationEnabled(bool enableBaby, bool enableAdult);
	void DisableAnimation() { SetAnimationEnabled(false, false); }
	// Fades out the reward button.
	void DisableReward();
	// Reveals a newly caught baby: its silhouette glows and then turns into its picture.
	Task<> PlayBabyPresentationMotion(CancellationToken cancellation);

	// Handles a tap on the whole square: collects the reward if there is one, else asks for the species' page.
	void Press();
	IEventBinder<>& onCollectReward() { return collectReward; }
	IEventBinder<>& onShowMoreInfo() { return showMoreInfo; }

	std::string_view GetCellTypeIdentifier() const override { return "DexSquareView"; }
	void List(Members& m) override;
	void OnCreated() override;
	void OnDisabled() override { DisableAnimation(); }

private:
	void ShowReward(const DexEntryState& state);

	Ref<AsyncImage> babyImage;
	Ref<AsyncImage> adultImage;
	Ref<AsyncImage> backgroundImage;
	Ref<Image> rarityImage;
	Ref<Image> rarityRim;
	Ref<Label> idText;
	Ref<Button> collectButton;
	Ref<Button> moreInfoButton; // absent in a grid, whose cells handle taps
	Ref<Group> rewardToCollectGroup;
	Ref<Object> discoveredPanel;
	Ref<Object> undiscoveredPanel;
	Ref<Object> x2Text;
	Ref<Object> rewardIcon;
	Color undiscoveredSpeciesColor;
	Color undiscoveredAdultColor;
	std::vector<Ref<ParticleSystem>> babyMotionParticles;

	Species character_;
	Tween babyIdle;
	Tween adultIdle;
	Tween rewardFade;
	Tween babyGlow;
	BindableEvent<> collectReward;
	BindableEvent<> showMoreInfo;
};

} // namespace critters

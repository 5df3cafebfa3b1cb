#pragma once

#include "base/events/BindableEvent.h"
#include "engine/math/Color.h"
#include "engine/math/Geometry.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "engine/tasks/Task.h"
#include "engine/ui/RecyclingCell.h"
#include "game/dex/screens/critters/DexEntryState.h"

class AsyncImage;
class Button;
class Group;
class IconCacheProvider;
class Image;
class Label;
class ParticleSystem;
struct AreaData;
struct CharacterInformation;

// One species of the dex: its baby and its adult before the landscape where it lives, as silhouettes until they are
// caught, and a button for the reward that waits. It is a cell of the grid, the big picture of a page, and a relative
// on that page.
class DexSquareView final : public Component, public RecyclingCell {
public:
	using Species = std::shared_ptr<const CharacterInformation>;

	// Without an area the background stays.
	void LayoutWithCharacterData(
		Species species, const DexEntryState& state, const AreaData* area, IconCacheProvider& icons, bool animate);
	const Species& character() const { return character_; }
	Vector3 rewardPosition() const;

	void SetAnimationEnabled(bool enableBaby, bool enableAdult);
	void DisableAnimation() { SetAnimationEnabled(false, false); }
	// Fades the reward button away.
	void DisableReward();
	// A newly caught baby lights up out of the dark.
	Task<> PlayBabyPresentationMotion(CancellationToken cancellation);

	// A tap on the whole square: collects what waits, or else asks for the species' page.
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
	Ref<Button> moreInfoButton; // none in a grid, whose cell takes the tap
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

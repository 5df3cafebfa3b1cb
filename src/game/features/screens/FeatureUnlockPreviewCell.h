#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/ui/effects/ShinyMotionController.h"
#include "game/ui/widgets/AsyncImage.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

struct FeatureUnlockViewData {
	FeatureType featureType{};
	std::shared_ptr<IAsyncSpriteProvider> iconProvider{};
	std::string nameKey{};
	std::string unlockRequirementText{};
	AreaIndex unlockAreaIndex{};
	FeatureUnlockCategory category{};
	std::shared_ptr<IAsyncSpriteProvider> rewardIconProvider{}; // may be null
	std::int32_t rewardAmount = 0;
	bool isUnlocked = false;
	bool isRewardCollected = false;
	bool canCollectReward = false;
};

// One row of the list of features to come: what it is, what unlocks it, its reward, and a button to collect that or to
// go and earn it. A template may leave out any of its parts.
class FeatureUnlockPreviewCell : public Component {
public:
	struct CollectPress {
		Vector3 position; // where on the screen the reward's flight begins
		FeatureType featureType{};
		bool operator==(const CollectPress&) const = default;
	};

	void Setup(const FeatureUnlockViewData& data);
	void SetCollectedState() { ShowState(State::Collected); }
	void PlayCollectAnimation();

	IEventBinder<CollectPress>& onCollectPressed() { return collectPressed; }
	IEventBinder<FeatureType>& onGoPressed() { return goPressed; }

	void OnCreated() override;
	void List(Members& m) override;

private:
	enum class State { Collected, Collectable, Unlocked, Locked };
	void ShowReward(const FeatureUnlockViewData& data);
	void ShowState(State state);
	void Collect();
	void Go();

	Ref<AsyncImage> featureIcon;
	Ref<Label> featureNameText;
	Ref<Label> featureDescriptionText;
	Ref<Object> rewardContainer;
	Ref<AsyncImage> rewardIcon;
	Ref<Label> rewardAmountText;
	Ref<Object> completedFG;
	Ref<Object> checkmark;
	Ref<UiButton> collectButton;
	Ref<Button> goButton;
	Ref<ShinyMotionController> shinyMotionController;
	FeatureType featureType{};
	BindableEvent<CollectPress> collectPressed{true};
	BindableEvent<FeatureType> goPressed{true};
};

} // namespace critters

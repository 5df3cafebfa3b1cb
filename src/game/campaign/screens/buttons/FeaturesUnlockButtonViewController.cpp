/*
 * Sums up all features into two answers: whether anything is left to unlock or collect, which
 * shows the button, and whether a reward can be collected now, which turns on its notification.
 * Unlocks and collected rewards trigger a new pass over the whole list.
 */
#include "game/campaign/screens/buttons/FeaturesUnlockButtonViewController.h"

#include "game/data/IRemoteConfig.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/ui/popups/PopupFactory.h"

namespace critters {

FeaturesUnlockButtonViewController::FeaturesUnlockButtonViewController(ViewControllerContext& context)
	: BaseGameplayButtonViewController(context) {}

void FeaturesUnlockButtonViewController::BindState() {
	constexpr auto update = &FeaturesUnlockButtonViewController::UpdateButtonVisibility;
	disposables.Add({featuresUnlockService.onFeatureUnlockedBinder().Bind(this, update),
		featuresUnlockService.onRewardCollectedBinder().Bind(this, update)});
	UpdateButtonVisibility();
}

// Only the menu bar of the improved first-time experience has a tab for dungeons.
bool FeaturesUnlockButtonViewController::CheckFeatureEnabled(FeatureType featureType) const {
	return featureType != FeatureType::Dungeons || remoteConfig.featureFlags().improvedCollectionFtue;
}

void FeaturesUnlockButtonViewController::UpdateButtonVisibility() {
	bool anyLeft = false;
	bool anyReward = false;
	for (const auto& feature : featuresUnlockService.GetAllFeatures()) {
		const FeatureType type = feature->featureType;
		// A skipped feature counts for neither answer, so dungeons that are switched off cannot
		// keep the button on screen.
		if (!CheckFeatureEnabled(type)) continue;
		// An unlocked feature still counts as left until its reward is collected. With no features
		// to count, the button is hidden.
		anyLeft |= !featuresUnlockService.IsFeatureUnlocked(type) || !featuresUnlockService.IsRewardCollected(type);
		anyReward |= featuresUnlockService.CanCollectReward(type);
	}
	view->SetVisible(anyLeft);
	view->SwitchNotifyState(anyReward);
}

void FeaturesUnlockButtonViewController::OnButtonPressed() { popupFactory.CreateFeaturesUnlockPreview(); }

} // namespace critters

#include "game/features/screens/FeaturesUnlockPreviewPopupViewController.h"

#include "game/data/IRemoteConfig.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/logging/AppLogger.h"
#include "game/rewards/RewardPack.h"
#include "game/shell/menu/StageName.h"
#include "game/ui/controllers/IconCacheProvider.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/rewards/RewardFlights.h"

#include <algorithm>
#include <tuple>

namespace critters {

namespace {

void LogDebug(const std::string& message) { AppLogger::Debug("[FeaturesUnlockPreviewPopupViewController] " + message); }

} // namespace

FeaturesUnlockPreviewPopupViewController::FeaturesUnlockPreviewPopupViewController(ViewControllerContext& context)
	: AnimatedPopupViewController(context) {}

Task<> FeaturesUnlockPreviewPopupViewController::OnLoadComplete(CancellationToken) {
	using Self = FeaturesUnlockPreviewPopupViewController;
	// Features are unlocked by playing the campaign, so every "go" button leads back to the battle.
	disposables.Add({view->closeButton->clicked().Bind(this, &Self::Dismiss),
		view->onFeatureGoPressed().Bind(this, [this](FeatureType) { Dismiss(); }),
		view->onFeatureCollectPressed().Bind(this, &Self::HandleFeatureCollectPressed),
		featuresUnlockService.onFeatureUnlockedBinder().Bind(
			this, [this](const FeatureUnlock& unlock) { OnFeatureUnlocked(unlock.featureType); })});
	LoadAndDisplayFeatures();
	co_return;
}

void FeaturesUnlockPreviewPopupViewController::LoadAndDisplayFeatures() {
	std::vector<FeatureUnlockViewData> features;
	for (const auto& feature : featuresUnlockService.GetAllFeatures()) {
		if (feature->featureType != FeatureType::Dungeons || remoteConfig.featureFlags().improvedCollectionFtue)
			features.push_back(CreateViewData(*feature));
	}
	std::ranges::stable_sort(features, {}, [](const FeatureUnlockViewData& feature) {
		return std::tuple(!feature.canCollectReward, feature.isUnlocked, feature.unlockAreaIndex, feature.featureType);
	});
	view->Setup(features);
}

FeatureUnlockViewData FeaturesUnlockPreviewPopupViewController::CreateViewData(
	const FeatureUnlockInformation& feature) {
	const FeatureType type = feature.featureType;
	FeatureUnlockViewData data{.featureType = type,
		.iconProvider = feature.icon.empty() ? nullptr : iconCacheProvider().GetIcon(feature.icon),
		.nameKey = feature.nameKey,
		.unlockRequirementText = Localizer::Localize(
			"reach_level_toast", UnbrokenStageName(areasManager, feature.unlockAreaIndex)),
		.unlockAreaIndex = feature.unlockAreaIndex,
		.category = feature.category,
		.isUnlocked = featuresUnlockService.IsFeatureUnlocked(type),
		.isRewardCollected = featuresUnlockService.IsRewardCollected(type),
		.canCollectReward = featuresUnlockService.CanCollectReward(type)};
	if (feature.reward && feature.reward->rewardType == RewardType::Item) {
		data.rewardIconProvider = iconCacheProvider().GetItemIcon(feature.reward->ParseAsItemType());
		data.rewardAmount = static_cast<std::int32_t>(feature.reward->rewardAmount);
	}
	return data;
}

void FeaturesUnlockPreviewPopupViewController::HandleFeatureCollectPressed(
	const FeatureUnlockPreviewCell::CollectPress& press) {
	LogDebug(Format("Collect pressed for feature: {0}", press.featureType));
	const auto pack = featuresUnlockService.CollectFeatureReward(press.featureType);
	if (!pack || pack->list().empty()) return;
	LogDebug(Format("Collected {0} rewards", pack->list().size()));
	view->SetFeatureCollectedState(press.featureType);
	popupFactory.rewarder()->PresentAndApply(pack, RewardSource::FeatureUnlock, RewardFlights::Quick(press.position));
}

void FeaturesUnlockPreviewPopupViewController::OnFeatureUnlocked(FeatureType featureType) {
	const auto feature = featuresUnlockService.TryGetFeatureInformation(featureType);
	if (!feature) return;
	view->UpdateFeatureCell(CreateViewData(*feature));
	LogDebug(Format("Updated cell for unlocked feature: {0}", featureType));
}

} // namespace critters

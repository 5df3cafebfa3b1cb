#include "game/features/FeaturesUnlockService.h"

#include "game/data/IRemoteConfig.h"
#include "game/features/FeatureUnlockRepository.h"
#include "game/features/IFeaturesUnlockClient.h"
#include "game/features/IFeaturesUnlockWriter.h"
#include "game/features/IUIStateWriter.h"
#include "game/logging/AppLogger.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/rewards/RewardPack.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/text/Format.h"

#include <algorithm>

namespace critters {

void FeaturesUnlockService::Initialize() {
	disposables.Add({
		cache.onFeatureUnlockedBinder().Bind(
			this, [this](const FeatureUnlock& unlock) { UpdateUIStateForFeature(unlock.featureType); }),
		cache.onFeatureLockedBinder().Bind(this, &FeaturesUnlockService::UpdateUIStateForFeature),
		playerCache.highestAchievedStageBinder().Bind(this, &FeaturesUnlockService::CheckAndUnlockFeaturesByProgress),
	});
	for (const FeatureType featureType : ValuesOf<FeatureType>()) UpdateUIStateForFeature(featureType);
	CheckAndUnlockFeaturesByProgress();
}

void FeaturesUnlockService::CheckAndUnlockFeaturesByProgress() {
	const AreaIndex stage = playerCache.highestAchievedStage();
	for (const auto& feature : GetAllFeatures()) {
		if (feature->featureType == FeatureType::Undefined || feature->unlockAreaIndex > stage) continue;
		if (!UnlockFeature(feature->featureType)) continue;
		AppLogger::Debug(
			Format("[FeaturesUnlockService] Auto-unlocked feature: {0} at stage {1}", feature->featureType, stage));
	}
}

void FeaturesUnlockService::UpdateUIStateForFeature(FeatureType featureType) {
	const bool isUnlocked = IsFeatureUnlocked(featureType);
	switch (featureType) {
	case FeatureType::Dungeons: return uiStateWriter.SetDungeonsLockState(!isUnlocked);
	case FeatureType::Breeding: return uiStateWriter.SetBreedLockState(!isUnlocked);
	case FeatureType::CritterDex: return uiStateWriter.SetDexLockState(!isUnlocked);
	case FeatureType::DailyQuests: return uiStateWriter.SetQuestsEnabled(isUnlocked);
	case FeatureType::Training: return uiStateWriter.SetCritterRemovalEnabled(isUnlocked);
	case FeatureType::Map:
		if (remoteConfig.featureFlags().improvedCollectionFtue) uiStateWriter.SetMapLockState(!isUnlocked);
		return;
	default: return;
	}
}

bool FeaturesUnlockService::UnlockFeature(FeatureType featureType, bool skipFtueQueue) {
	if (!repository.Find(featureType)) {
		AppLogger::Warn(Format("[FeaturesUnlockService] Attempted to unlock non-existent feature: {0}", featureType));
		return false;
	}
	if (IsFeatureUnlocked(featureType)) return false;
	cache.UnlockFeature(featureType, skipFtueQueue);
	ExpectSuccess(client.UnlockFeature(featureType, disposeToken()));
	return true;
}

bool FeaturesUnlockService::ForceUnlockFeature(FeatureType featureType, const std::string& reason, bool skipFtueQueue) {
	AppLogger::Debug(
		Format("[FeaturesUnlockService] Force unlocking feature: {0} for reason: {1}", featureType, reason));
	return UnlockFeature(featureType, skipFtueQueue);
}

bool FeaturesUnlockService::LockFeature(FeatureType featureType) {
	if (!repository.Find(featureType)) {
		AppLogger::Warn(Format("[FeaturesUnlockService] Attempted to lock non-existent feature: {0}", featureType));
		return false;
	}
	if (!IsFeatureUnlocked(featureType)) return false;
	cache.LockFeature(featureType);
	ExpectSuccess(client.LockFeature(featureType, disposeToken()));
	return true;
}

std::int32_t FeaturesUnlockService::UnlockFeatures(const std::vector<FeatureType>& featureTypes) {
	std::int32_t count = 0;
	for (const FeatureType featureType : featureTypes) count += UnlockFeature(featureType);
	return count;
}

std::int32_t FeaturesUnlockService::UnlockAllFeatures() {
	std::vector<FeatureType> featureTypes;
	for (const auto& [featureType, feature] : repository.features()) featureTypes.push_back(featureType);
	const std::int32_t count = UnlockFeatures(featureTypes);
	AppLogger::Debug(Format("[FeaturesUnlockService] Unlocked {0} features", count));
	return count;
}

const char* FeaturesUnlockService::FindCollectProblem(FeatureType featureType) const {
	const auto feature = repository.Find(featureType);
	if (!feature) return "[FeaturesUnlockService] Attempted to collect reward from non-existent feature: {0}";
	if (!IsFeatureUnlocked(featureType))
		return "[FeaturesUnlockService] Attempted to collect reward from locked feature: {0}";
	if (IsRewardCollected(featureType)) return "[FeaturesUnlockService] Reward already collected for feature: {0}";
	return feature->reward ? nullptr : "[FeaturesUnlockService] Feature has no reward: {0}";
}

bool FeaturesUnlockService::CanCollectReward(FeatureType featureType) const { return !FindCollectProblem(featureType); }

std::shared_ptr<RewardPack> FeaturesUnlockService::CollectFeatureReward(FeatureType featureType) {
	if (const char* problem = FindCollectProblem(featureType)) {
		AppLogger::Warn(Format(problem, featureType));
		return nullptr;
	}
	cache.CollectReward(featureType);
	ExpectSuccess(client.CollectFeatureReward(featureType, disposeToken()));
	AppLogger::BreadCrumb(Format("[FeaturesUnlockService] Collected reward for feature: {0}", featureType));
	return RewardPack({repository.Item(featureType).reward}).Clone();
}

bool FeaturesUnlockService::IsFeatureUnlocked(FeatureType featureType) const {
	return cache.IsFeatureUnlocked(featureType);
}

std::vector<FeatureType> FeaturesUnlockService::GetUnlockedFeatures() const { return cache.GetUnlockedFeatures(); }

bool FeaturesUnlockService::IsRewardCollected(FeatureType featureType) const {
	return cache.IsRewardCollected(featureType);
}

IEventBinder<FeatureUnlock>& FeaturesUnlockService::onFeatureUnlockedBinder() const {
	return cache.onFeatureUnlockedBinder();
}

IEventBinder<FeatureType>& FeaturesUnlockService::onFeatureLockedBinder() const {
	return cache.onFeatureLockedBinder();
}

IEventBinder<FeatureType>& FeaturesUnlockService::onRewardCollectedBinder() const {
	return cache.onRewardCollectedBinder();
}

const FeaturesUnlockService::Features& FeaturesUnlockService::GetAllFeatures() const {
	return repository.featureUnlockInformationList;
}

std::shared_ptr<FeatureUnlockInformation> FeaturesUnlockService::TryGetFeatureInformation(
	FeatureType featureType) const {
	return repository.Find(featureType);
}

FeaturesUnlockService::Features FeaturesUnlockService::GetUnlockedFeatureInformations() const {
	Features features = GetAllFeatures();
	std::erase_if(features, [this](const auto& feature) { return !IsFeatureUnlocked(feature->featureType); });
	return features;
}

FeaturesUnlockService::Features FeaturesUnlockService::GetFeaturesWithFtueSteps() const {
	Features features = GetAllFeatures();
	std::erase_if(features,
		[](const auto& feature) { return !feature->showFtueStep || feature->featureType == FeatureType::Undefined; });
	std::ranges::stable_sort(features, {}, &FeatureUnlockInformation::unlockAreaIndex);
	return features;
}

AreaIndex FeaturesUnlockService::GetUnlockAreaIndexForFeature(FeatureType featureType) const {
	const auto feature = repository.Find(featureType);
	return feature ? feature->unlockAreaIndex : AreaIndex();
}

} // namespace critters

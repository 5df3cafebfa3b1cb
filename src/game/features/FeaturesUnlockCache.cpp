#include "game/features/FeaturesUnlockCache.h"

namespace critters {

bool FeaturesUnlockCache::IsFeatureUnlocked(FeatureType featureType) const {
	return unlockedFeatures.Contains(featureType);
}

std::vector<FeatureType> FeaturesUnlockCache::GetUnlockedFeatures() const {
	return {unlockedFeatures.begin(), unlockedFeatures.end()};
}

bool FeaturesUnlockCache::IsRewardCollected(FeatureType featureType) const {
	return collectedRewards.Contains(featureType);
}

std::vector<FeatureType> FeaturesUnlockCache::GetCollectedRewards() const {
	return {collectedRewards.begin(), collectedRewards.end()};
}

void FeaturesUnlockCache::SetCache(const FeaturesUnlockStorage& storage) {
	unlockedFeatures = storage.unlockedFeatures;
	collectedRewards = storage.collectedRewards;
	unlockedFeatures.Remove(FeatureType::Undefined);
	collectedRewards.Remove(FeatureType::Undefined);
}

void FeaturesUnlockCache::UnlockFeature(FeatureType featureType, bool skipFtueQueue) {
	if (featureType == FeatureType::Undefined || !unlockedFeatures.Add(featureType)) return;
	onFeatureUnlocked.Set({featureType, skipFtueQueue});
}

void FeaturesUnlockCache::LockFeature(FeatureType featureType) {
	if (unlockedFeatures.Remove(featureType)) onFeatureLocked.Set(featureType);
}

void FeaturesUnlockCache::UnlockFeatures(const std::vector<FeatureType>& featureTypes, bool skipFtueQueue) {
	for (const FeatureType featureType : featureTypes) UnlockFeature(featureType, skipFtueQueue);
}

void FeaturesUnlockCache::CollectReward(FeatureType featureType) {
	if (featureType != FeatureType::Undefined && collectedRewards.Add(featureType)) onRewardCollected.Set(featureType);
}

} // namespace critters

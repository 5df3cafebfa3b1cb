#pragma once

#include "game/features/FeatureUnlockInformation.h"
#include "game/features/IFeaturesUnlockReader.h"
#include "game/features/IFeaturesUnlockWriter.h"
#include "game/requests/BaseCache.h"
#include "game/save/storages/FeaturesUnlockStorage.h"

#include <vector>

namespace critters {

// The cache of the feature unlocks: which features are open, and whose rewards are collected.
class FeaturesUnlockCache : public BaseCache, public IFeaturesUnlockWriter {
public:
	FeaturesUnlockCache() { DisposeWithCache(onFeatureUnlocked, onFeatureLocked, onRewardCollected); }

	bool IsFeatureUnlocked(FeatureType featureType) const override;
	std::vector<FeatureType> GetUnlockedFeatures() const override;
	bool IsRewardCollected(FeatureType featureType) const override;
	std::vector<FeatureType> GetCollectedRewards() const override;
	IEventBinder<FeatureUnlock>& onFeatureUnlockedBinder() const override { return onFeatureUnlocked; }
	IEventBinder<FeatureType>& onFeatureLockedBinder() const override { return onFeatureLocked; }
	IEventBinder<FeatureType>& onRewardCollectedBinder() const override { return onRewardCollected; }

	void SetCache(const FeaturesUnlockStorage& storage) override;
	void UnlockFeature(FeatureType featureType, bool skipFtueQueue) override;
	void LockFeature(FeatureType featureType) override;
	void UnlockFeatures(const std::vector<FeatureType>& featureTypes, bool skipFtueQueue) override;
	void CollectReward(FeatureType featureType) override;

private:
	OrderedSet<FeatureType> unlockedFeatures;
	OrderedSet<FeatureType> collectedRewards;
	mutable BindableEvent<FeatureUnlock> onFeatureUnlocked{true};
	mutable BindableEvent<FeatureType> onFeatureLocked{true};
	mutable BindableEvent<FeatureType> onRewardCollected{true};
};

} // namespace critters

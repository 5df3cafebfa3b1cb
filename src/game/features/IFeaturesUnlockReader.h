#pragma once

#include "base/events/BindableEvent.h"
#include "game/features/FeatureUnlockInformation.h"

#include <vector>

// A feature has just opened.
struct FeatureUnlock {
	FeatureType featureType{};
	bool skipFtueQueue = false; // its preview does not wait for other tutorials
};

// Which features are open to the player, and whose rewards were collected.
class IFeaturesUnlockReader {
public:
	virtual ~IFeaturesUnlockReader() = default;

	virtual bool IsFeatureUnlocked(FeatureType featureType) const = 0;
	virtual std::vector<FeatureType> GetUnlockedFeatures() const = 0;
	virtual bool IsRewardCollected(FeatureType featureType) const = 0;
	virtual std::vector<FeatureType> GetCollectedRewards() const = 0;
	virtual IEventBinder<FeatureUnlock>& onFeatureUnlockedBinder() const = 0;
	virtual IEventBinder<FeatureType>& onFeatureLockedBinder() const = 0;
	virtual IEventBinder<FeatureType>& onRewardCollectedBinder() const = 0;
};

#pragma once

#include "game/features/FeatureUnlockInformation.h"
#include "velmora/base/events/BindableEvent.h"

#include <vector>

namespace critters {

// Raised when a feature has been unlocked.
struct FeatureUnlock {
	FeatureType featureType{};
	bool skipFtueQueue = false; // its popup does not wait for other tutorials
};

// Read access to the feature unlocks: which features are open, and whose rewards are collected.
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

} // namespace critters

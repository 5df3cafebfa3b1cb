#pragma once

#include "game/features/FeatureUnlockInformation.h"
#include "game/features/IFeaturesUnlockReader.h"

#include <vector>

namespace critters {

class FeaturesUnlockStorage;

// Changes the feature unlocks that the screens show. An event is raised only when the state changes. Undefined is
// ignored.
class IFeaturesUnlockWriter : public IFeaturesUnlockReader {
public:
	virtual void SetCache(const FeaturesUnlockStorage& storage) = 0;
	virtual void UnlockFeature(FeatureType featureType, bool skipFtueQueue) = 0;
	virtual void LockFeature(FeatureType featureType) = 0;
	virtual void UnlockFeatures(const std::vector<FeatureType>& featureTypes, bool skipFtueQueue) = 0;
	virtual void CollectReward(FeatureType featureType) = 0;
};

} // namespace critters

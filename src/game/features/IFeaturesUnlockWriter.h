#pragma once

#include "game/features/FeatureUnlockInformation.h"
#include "game/features/IFeaturesUnlockReader.h"

#include <vector>

class FeaturesUnlockStorage;

// Opens and closes features as the screens see them. Only a real change raises its event; Undefined is ignored.
class IFeaturesUnlockWriter : public IFeaturesUnlockReader {
public:
	virtual void SetCache(const FeaturesUnlockStorage& storage) = 0;
	virtual void UnlockFeature(FeatureType featureType, bool skipFtueQueue) = 0;
	virtual void LockFeature(FeatureType featureType) = 0;
	virtual void UnlockFeatures(const std::vector<FeatureType>& featureTypes, bool skipFtueQueue) = 0;
	virtual void CollectReward(FeatureType featureType) = 0;
};

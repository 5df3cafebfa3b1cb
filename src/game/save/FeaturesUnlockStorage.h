#pragma once

#include "base/collections/OrderedSet.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/save/BaseStorage.h"

namespace critters {

class FeaturesUnlockStorage : public BaseStorage<FeaturesUnlockStorage> {
public:
	NAMED(FeaturesUnlockStorage);

	OrderedSet<FeatureType> unlockedFeatures;
	OrderedSet<FeatureType> collectedRewards; // reward for the unlocking

	bool saveOnCloud() const override { return true; }
	void List(Members& m);
};

} // namespace critters

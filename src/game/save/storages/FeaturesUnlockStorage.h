/*
 * Declares the storage for unlocked features and the rewards taken for them, kept as separate
 * sets.
 */
#pragma once

#include "game/features/FeatureUnlockInformation.h"
#include "game/save/storages/BaseStorage.h"
#include "velmora/base/collections/OrderedSet.h"

namespace critters {

class FeaturesUnlockStorage : public BaseStorage<FeaturesUnlockStorage> {
public:
	NAMED(FeaturesUnlockStorage);

	// The 0.25.0 patch fills this from tutorial progress, but only if it is empty.
	OrderedSet<FeatureType> unlockedFeatures;
	OrderedSet<FeatureType> collectedRewards; // reward for the unlocking

	bool saveOnCloud() const override { return true; }
	void List(Members& m);
};

} // namespace critters

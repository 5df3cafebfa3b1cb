#pragma once

#include "base/collections/OrderedMap.h"
#include "game/features/FeatureUnlockInformation.h"

// All features that open on the player's way.
class FeatureUnlockRepository {
public:
	std::vector<std::shared_ptr<FeatureUnlockInformation>> featureUnlockInformationList;

	void Prepare();

	// Made when first asked for. Features of type Undefined are left out.
	const OrderedMap<FeatureType, std::shared_ptr<FeatureUnlockInformation>>& features();
	// Throws ArgumentException when there is none.
	const FeatureUnlockInformation& Item(FeatureType type) { return *features().At(type); }
	// Null when there is none.
	std::shared_ptr<FeatureUnlockInformation> Find(FeatureType type) { return features().ValueOr(type, nullptr); }

	void List(Members& m);

private:
	OrderedMap<FeatureType, std::shared_ptr<FeatureUnlockInformation>> featuresCache;
};

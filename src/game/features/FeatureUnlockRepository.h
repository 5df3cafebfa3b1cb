#pragma once

#include "game/features/FeatureUnlockInformation.h"
#include "velmora/base/collections/OrderedMap.h"

namespace critters {

// The configuration of all features that unlock during the campaign.
class FeatureUnlockRepository {
public:
	std::vector<std::shared_ptr<FeatureUnlockInformation>> featureUnlockInformationList;

	void Prepare();

	// Built on first use. Features of type Undefined are left out.
	const OrderedMap<FeatureType, std::shared_ptr<FeatureUnlockInformation>>& features();
	// Throws ArgumentException when there is no such feature.
	const FeatureUnlockInformation& Item(FeatureType type) { return *features().At(type); }
	// Null when there is no such feature.
	std::shared_ptr<FeatureUnlockInformation> Find(FeatureType type) { return features().ValueOr(type, nullptr); }

	void List(Members& m);

private:
	OrderedMap<FeatureType, std::shared_ptr<FeatureUnlockInformation>> featuresCache;
};

} // namespace critters

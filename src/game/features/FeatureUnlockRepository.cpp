#include "game/features/FeatureUnlockRepository.h"

#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

namespace critters {

void FeatureUnlockRepository::Prepare() {
	std::vector<std::shared_ptr<FeatureUnlockInformation>> known;
	for (const std::shared_ptr<FeatureUnlockInformation>& feature : featureUnlockInformationList) {
		if (feature && feature->featureType != FeatureType::Undefined) known.push_back(feature);
	}
	FillLookup(featuresCache, known, &FeatureUnlockInformation::featureType);
}

const OrderedMap<FeatureType, std::shared_ptr<FeatureUnlockInformation>>& FeatureUnlockRepository::features() {
	if (featuresCache.empty()) Prepare();
	return featuresCache;
}

void FeatureUnlockInformation::List(Members& m) {
	m("FeatureType", featureType)("ShowFtueStep", showFtueStep)("UnlockAreaIndex", unlockAreaIndex)("Icon", icon);
	m("NameKey", nameKey)("DescriptionKey", descriptionKey)("Category", category)("Reward", reward);
}

void FeatureUnlockRepository::List(Members& m) { m("FeatureUnlockInformationList", featureUnlockInformationList); }

} // namespace critters

/*
 * Lists both feature sets; these names begin in lower case.
 */
#include "game/save/storages/FeaturesUnlockStorage.h"

namespace critters {

void FeaturesUnlockStorage::List(Members& m) {
	m("unlockedFeatures", unlockedFeatures)("collectedRewards", collectedRewards);
}

} // namespace critters

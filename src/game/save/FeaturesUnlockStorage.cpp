#include "game/save/FeaturesUnlockStorage.h"

namespace critters {

void FeaturesUnlockStorage::List(Members& m) {
	m("unlockedFeatures", unlockedFeatures)("collectedRewards", collectedRewards);
}

} // namespace critters

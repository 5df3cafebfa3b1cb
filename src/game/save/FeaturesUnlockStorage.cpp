#include "game/save/FeaturesUnlockStorage.h"

void FeaturesUnlockStorage::List(Members& m) {
	m("unlockedFeatures", unlockedFeatures)("collectedRewards", collectedRewards);
}

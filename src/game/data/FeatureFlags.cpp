/*
 * Binds each feature flag to its name in the configuration. The names are the contract with that
 * data: after a rename here, a value stored under the old name no longer reaches its flag. A new
 * flag needs an entry too, or it stays at its default.
 */
#include "game/data/FeatureFlags.h"

#include "velmora/base/records/Members.h"

namespace critters {

void FeatureFlags::List(Members& m) {
	m("AnalyticsEnabled", analyticsEnabled)("CloudSaveEnabled", cloudSaveEnabled)("SkipFtueEnabled", skipFtueEnabled);
	m("AdsEnabled", adsEnabled)("FacebookEnabled", facebookEnabled);
	m("IncrementalAffinitySystemEnabled", incrementalAffinitySystemEnabled)("RateUsEnabled", rateUsEnabled);
	m("LocalizationEnabled", localizationEnabled)("NimbelEnabled", nimbelEnabled);
	m("CharmNotificationEnabled", charmNotificationEnabled)("LeaderboardEnabled", leaderboardEnabled);
	m("ImprovedCollectionFtue", improvedCollectionFtue);
	m("FeatureUnlockPreviewPopupEnabled", featureUnlockPreviewPopupEnabled);
	m("NewSkillUnlockMotion", newSkillUnlockMotion)("FourthPartySlotUnlocked", fourthPartySlotUnlocked);
	m("StoreV2Enabled", storeV2Enabled)("ContextualDefeatPopupEnabled", contextualDefeatPopupEnabled);
	m("OpenDexOnNewCritters", openDexOnNewCritters);
}

} // namespace critters

#pragma once

namespace velmora {
class Members;
}

namespace critters {

// Feature flags, which the configuration service can change. Flags that it does not mention keep these defaults.
struct FeatureFlags {
	bool analyticsEnabled = true;
	bool cloudSaveEnabled = true;
	bool skipFtueEnabled = false;
	bool adsEnabled = true;
	bool facebookEnabled = true;
	bool incrementalAffinitySystemEnabled = true;
	bool rateUsEnabled = false;
	bool localizationEnabled = true;
	bool nimbelEnabled = false;
	bool charmNotificationEnabled = true;
	bool leaderboardEnabled = false;
	bool improvedCollectionFtue = false;
	bool featureUnlockPreviewPopupEnabled = true;
	bool newSkillUnlockMotion = false;
	bool fourthPartySlotUnlocked = false;
	bool storeV2Enabled = false;
	bool contextualDefeatPopupEnabled = false;
	bool openDexOnNewCritters = false;

	void List(Members& m);
};

} // namespace critters

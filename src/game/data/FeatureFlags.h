#pragma once

namespace velmora {
class Members;
}

namespace critters {

// Feature flags, which the configuration service can change. Flags that neither it nor the shipped
// content/settings/configuration/FeatureFlags.json mentions keep these defaults.
struct FeatureFlags {
	// On as shipped, by default or by that file. The comments tell what happens without the flag.
	bool analyticsEnabled = true;                 // no events are sent
	bool cloudSaveEnabled = true;                 // the save stays on the device
	bool adsEnabled = true;                       // no rewarded advertisements
	bool facebookEnabled = true;                  // no account can be linked
	bool localizationEnabled = true;              // English only
	bool charmNotificationEnabled = true;         // no reminder of taming charms
	bool incrementalAffinitySystemEnabled = true; // a single matching trait gives the whole damage bonus
	bool featureUnlockPreviewPopupEnabled = true; // new features are not announced
	bool nimbelEnabled = false;                   // no performance telemetry
	bool openDexOnNewCritters = false;            // a new species does not open its page in the dex
	bool contextualDefeatPopupEnabled = false;    // PartyDefeatedPopupViewController, which gives no advice
	bool storeV2Enabled = false;                  // the list store instead of the tabbed one, and no daily offer
	// The classic tutorials (tutorials/scripts/classic and farming), with captures, menus and popups that fit them.
	bool improvedCollectionFtue = false;

	// Off as shipped. The comments tell what happens with the flag.
	bool skipFtueEnabled = false;         // a new game offers to skip the tutorials
	bool rateUsEnabled = false;           // a tutorial ends with the question for a rating
	bool leaderboardEnabled = false;      // the campaign has a leaderboard. Tournaments switch it on
	bool newSkillUnlockMotion = false;    // SkillPurchaseMotion shows a new skill, instead of a popup
	bool fourthPartySlotUnlocked = false; // new players have the fourth party slot

	void List(Members& m);
};

} // namespace critters

#pragma once

#include "game/preferences/PlayerPrefsWrapper.h"

namespace critters {

// Preferences that belong to the device, independent of the player.
class LocalPersistenceDevice {
public:
	static PlayerPrefsWrapper& Raw();

	// The last account that was signed in. Empty before the first sign-in.
	static std::string cachedPlayerId() { return Raw().GetString("cached_player_id"); }
	static void SetCachedPlayerId(std::string_view id) { Raw().SetString("cached_player_id", id); }
	// True until the player has been asked.
	static bool notificationsDenied() { return Raw().GetBool("notifications_denied", true); }
	static void SetNotificationsDenied(bool denied) { Raw().SetBool("notifications_denied", denied); }

	// True until the player has been told that two games have met, of which one went on.
	static bool playedElsewhere() { return Raw().GetBool("played_elsewhere"); }
	static void SetPlayedElsewhere(bool value) { Raw().SetBool("played_elsewhere", value); }
	// True until the player has been told that no save on this device could be read, or the cloud has brought it back.
	static bool hasDamagedSave() { return Raw().GetBool("damaged_save"); }
	static void SetHasDamagedSave(bool value) { Raw().SetBool("damaged_save", value); }
	// True until the player has been told that a sign-in has led from the game on this device to that of an account.
	static bool hasLeftGuestGame() { return Raw().GetBool("left_guest_game"); }
	static void SetHasLeftGuestGame(bool value) { Raw().SetBool("left_guest_game", value); }
	// True once the player has been told that the service does not accept this device any more.
	static bool knowsOfLostAccount() { return Raw().GetBool("knows_of_lost_account"); }
	static void SetKnowsOfLostAccount(bool value) { Raw().SetBool("knows_of_lost_account", value); }

	// True while the game runs. It stays true if the run fails, or is ended by force.
	static bool isRunOpen() { return Raw().GetBool("run_is_open"); }
	static void SetRunOpen(bool value) { Raw().SetBool("run_is_open", value); }
	// The runs that have failed, up to the last one.
	static std::int32_t failures() { return Raw().GetInt("failures"); }
	static DateTime lastFailure() { return Raw().GetDate("last_failure"); }
	static void SetFailures(std::int32_t count, DateTime last) {
		Raw().SetInt("failures", count);
		Raw().SetDate("last_failure", last);
	}

	static std::string GetTournamentCode() { return Raw().GetString("tournament_code"); }
	static void SetTournamentCode(std::string_view code) { Raw().SetString("tournament_code", code); }
	static void DeleteTournamentCode() { Raw().RemoveKey("tournament_code"); }

	static std::string languageOverride() { return Raw().GetString("lang"); }
	static void SetLanguageOverride(std::string_view language) { Raw().SetString("lang", language); }
	static bool adsTrackingStatus() { return Raw().GetBool("ads_tracking_status"); }
	static void SetAdsTrackingStatus(bool status) { Raw().SetBool("ads_tracking_status", status); }
	// The time of the first call of this function.
	static DateTime installDate();

	static bool GetBool(std::string_view key, bool fallback) { return Raw().GetBool(key, fallback); }
	static void SetBool(std::string_view key, bool value) { Raw().SetBool(key, value); }
	static std::string GetString(std::string_view key, std::string_view fallback) {
		return Raw().GetString(key, fallback);
	}
	static void SetString(std::string_view key, std::string_view value) { Raw().SetString(key, value); }
};

} // namespace critters

#pragma once

#include "game/preferences/PlayerPrefsWrapper.h"

namespace critters {

// Preferences of one player. The player is determined at the first access, from the account id stored on the device,
// and does not change until the process ends. What is stored before the first sign-in belongs to nobody until then; the
// next process gives it to the player.
class LocalPersistencePlayer {
public:
	static PlayerPrefsWrapper& Raw();
	// For tests: has the same effect as closing the app.
	static void ForgetPlayer();

	// The sprite on the loading screen.
	static std::string partyLeaderSprite() { return Raw().GetString("party_leader_sprite"); }
	static void SetPartyLeaderSprite(std::string_view address) { Raw().SetString("party_leader_sprite", address); }
	static std::string calibrationKey() { return Raw().GetString("calibration_key"); }
	static void SetCalibrationKey(std::string_view key) { Raw().SetString("calibration_key", key); }

	// In milliseconds of the cloud service's clock. 0 if the document was never published.
	static std::int64_t GetLastCloudSaveTimestampKey(const std::string& file) {
		return Raw().GetLong(file + "_last_cloud_save_timestamp");
	}
	static void SetLastCloudSaveTimestampKey(const std::string& file, std::int64_t timestamp) {
		Raw().SetLong(file + "_last_cloud_save_timestamp", timestamp);
	}
	// In seconds since 1970: when the cloud service first said that there is no copy of the save, or only an old one. 0
	// while there is one.
	static std::int64_t cloudCopyMissingSince() { return Raw().GetLong("cloud_copy_missing_since"); }
	static void SetCloudCopyMissingSince(std::int64_t time) { Raw().SetLong("cloud_copy_missing_since", time); }

	// The tutorials read a plain key of the same name instead.
	static bool skipFtue() { return Raw().GetBool("skip_ftue"); }
	static void SetSkipFtue(bool skip) { Raw().SetBool("skip_ftue", skip); }
	// Older versions kept the time under a plain key of the same name. By now it is in the save, as lastPlayed.
	static DateTime afkQuitTime();
	static void SetAfkQuitTime(DateTime time) { Raw().SetDate("afk_quit_time_in_ticks", time); }
};

} // namespace critters

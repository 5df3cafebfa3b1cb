#pragma once

#include "game/preferences/PlayerPrefsWrapper.h"

// Small values of one player. The player is the one who was cached on the device when the process first asked for such
// a value, and stays the same until it ends, whoever signs in meanwhile.
class LocalPersistencePlayer {
public:
	static PlayerPrefsWrapper& Raw();

	// The sprite that the loading screen shows.
	static std::string partyLeaderSprite() { return Raw().GetString("party_leader_sprite"); }
	static void SetPartyLeaderSprite(std::string_view address) { Raw().SetString("party_leader_sprite", address); }
	static std::string calibrationKey() { return Raw().GetString("calibration_key"); }
	static void SetCalibrationKey(std::string_view key) { Raw().SetString("calibration_key", key); }

	// In milliseconds of the cloud service's clock; 0 when that document was never published.
	static std::int64_t GetLastCloudSaveTimestampKey(const std::string& file) {
		return Raw().GetLong(file + "_last_cloud_save_timestamp");
	}
	static void SetLastCloudSaveTimestampKey(const std::string& file, std::int64_t timestamp) {
		Raw().SetLong(file + "_last_cloud_save_timestamp", timestamp);
	}

	static bool skipFtue() { return Raw().GetBool("skip_ftue"); }
	static void SetSkipFtue(bool skip) { Raw().SetBool("skip_ftue", skip); }
	static DateTime afkQuitTime();
	static void SetAfkQuitTime(DateTime time) { Raw().SetDate("afk_quit_time_in_ticks", time); }
};

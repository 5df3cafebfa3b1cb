#include "game/preferences/LocalPersistencePlayer.h"

#include "game/preferences/LocalPersistenceDevice.h"
#include "game/rules/AppDateTime.h"

#include <optional>

namespace critters {

namespace {

std::optional<PlayerPrefsWrapper> present;

void AdoptValuesOfNobody(PlayerPrefsWrapper& player) {
	if (player.prefix().empty()) return;
	PlayerPrefsWrapper nobody;
	for (const char* key :
		{"party_leader_sprite", "calibration_key", "SaveData_last_cloud_save_timestamp", "cloud_copy_missing_since"}) {
		if (!nobody.HasKey(key)) continue;
		if (!player.HasKey(key)) player.SetString(key, nobody.GetString(key));
		nobody.RemoveKey(key);
	}
}

} // namespace

PlayerPrefsWrapper& LocalPersistencePlayer::Raw() {
	if (!present) AdoptValuesOfNobody(present.emplace(LocalPersistenceDevice::cachedPlayerId()));
	return *present;
}

void LocalPersistencePlayer::ForgetPlayer() { present.reset(); }

DateTime LocalPersistencePlayer::afkQuitTime() {
	return Raw().GetDate("afk_quit_time_in_ticks", AppDateTime::UtcNow());
}

} // namespace critters

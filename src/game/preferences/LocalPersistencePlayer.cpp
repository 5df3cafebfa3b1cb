#include "game/preferences/LocalPersistencePlayer.h"

#include "game/preferences/LocalPersistenceDevice.h"
#include "game/rules/AppDateTime.h"

namespace critters {

PlayerPrefsWrapper& LocalPersistencePlayer::Raw() {
	static PlayerPrefsWrapper raw(LocalPersistenceDevice::cachedPlayerId());
	return raw;
}

DateTime LocalPersistencePlayer::afkQuitTime() {
	return Raw().GetDate("afk_quit_time_in_ticks", AppDateTime::UtcNow());
}

} // namespace critters

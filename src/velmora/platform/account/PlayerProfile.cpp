#include "velmora/platform/account/PlayerProfile.h"

#include "velmora/engine/device/Preferences.h"
#include "velmora/platform/core/identity/PlatformPlayer.h"

namespace velmora::VQZ {

std::string PlayerInfo::info() const { return Preferences::Current().GetText(key); }

void PlayerInfo::SetInfo(const std::string& info) {
	if (info.empty() || info == this->info()) return;
	Preferences::Current().SetText(key, info);
	Preferences::Current().TrySave();
	changed_.Trigger();
}

PlayerInfo& PlayerProfile::PlayerId() {
	// Static, since it belongs to the device's preferences and not to one run of the game.
	static PlayerInfo playerId(PlatformPlayer::LegacyCorePlayerIdKey);
	return playerId;
}

} // namespace velmora::VQZ

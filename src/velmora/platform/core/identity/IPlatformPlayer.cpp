#include "velmora/platform/core/identity/IPlatformPlayer.h"

#include "velmora/base/text/Format.h"

namespace velmora {

std::string IPlatformPlayer::ToText() const {
	return Format("PlatformPlayer: AccountId={0}, Name={1}, BannedUntil={2}, BanReason={3}", accountId(), name(),
		bannedUntil(), banReason());
}

bool IsEqualTo(const IPlatformPlayer& player, const IPlatformPlayer& otherPlayer) {
	return player.accountId() == otherPlayer.accountId() &&
		player.authenticationToken() == otherPlayer.authenticationToken() &&
		player.bannedUntil().unixSeconds() == otherPlayer.bannedUntil().unixSeconds() &&
		player.banReason() == otherPlayer.banReason();
}

} // namespace velmora

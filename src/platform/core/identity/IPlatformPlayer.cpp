/*
 * Compares two players by account, token and ban; players that differ only in name, private id or
 * public id count as equal.
 */
#include "platform/core/identity/IPlatformPlayer.h"

namespace Velmora {

bool IsEqualTo(const IPlatformPlayer& player, const IPlatformPlayer& otherPlayer) {
	return player.accountId() == otherPlayer.accountId() &&
		player.authenticationToken() == otherPlayer.authenticationToken() &&
		player.bannedUntil().unixSeconds() == otherPlayer.bannedUntil().unixSeconds() &&
		player.banReason() == otherPlayer.banReason();
}

} // namespace Velmora

#pragma once

#include "velmora/base/time/DateTime.h"

#include <string>

namespace velmora {

class IPlayerAccount;

// The player who uses this device: ids, access token and ban.
class IPlatformPlayer {
public:
	virtual ~IPlatformPlayer() = default;

	virtual const std::string& name() const = 0;
	virtual const std::string& privatePlayerId() const = 0;
	virtual const std::string& publicPlayerId() const = 0;
	virtual const std::string& accountId() const = 0;
	virtual const std::string& authenticationToken() const = 0;
	virtual DateTime bannedUntil() const = 0;
	virtual const std::string& banReason() const = 0;

	// For logs: leaves out the access token and the private id.
	std::string ToText() const;
};

// Same account, token, ban end (to the second) and ban reason.
bool IsEqualTo(const IPlatformPlayer& player, const IPlatformPlayer& otherPlayer);

// The player as account services see it: they may update it after signing in.
class IPlatformPrivatePlayer : public IPlatformPlayer {
public:
	virtual void UpdatePlayer(const IPlayerAccount& playerAccount) = 0;
};

} // namespace velmora

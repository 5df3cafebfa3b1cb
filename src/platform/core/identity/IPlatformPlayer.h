#pragma once

#include "base/time/DateTime.h"

#include <string>

namespace Velmora {

class IPlayerAccount;

// Who plays on this device.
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

	// Without the token and the private id.
	std::string ToText() const;
};

// Same account, token, ban end (to the second) and ban reason.
bool IsEqualTo(const IPlatformPlayer& player, const IPlatformPlayer& otherPlayer);

// The player for those who keep the identity up to date.
class IPlatformPrivatePlayer : public IPlatformPlayer {
public:
	virtual void UpdatePlayer(const IPlayerAccount& playerAccount) = 0;
};

} // namespace Velmora

#pragma once

#include "velmora/base/time/DateTime.h"

#include <memory>
#include <string>

namespace velmora {

struct PlayerAccountData;

// The player's account on the authentication service.
class IPlayerAccount {
public:
	virtual ~IPlayerAccount() = default;

	virtual const std::string& tenantId() const = 0;
	virtual const std::string& id() const = 0;
	// The access token that authenticates requests for this account. Never log it.
	virtual const std::string& securityToken() const = 0;
	virtual DateTime bannedUntil() const = 0;
	virtual const std::string& banReason() const = 0;
	virtual DateTime lastLogin() const = 0;
	virtual DateTime createdAt() const = 0;
	virtual DateTime updatedAt() const = 0;
	// The device on which the account was last used.
	virtual const PlayerAccountData& accountData() const = 0;
};

} // namespace velmora

#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/platform/account/IPlayerAccount.h"

namespace velmora {

// The device on which the account was last used.
struct PlayerAccountData {
	std::string fiu; // the device's id
	std::string bundleId;
	std::string platform;
	std::string buildNumber;
	std::string deviceType;
	std::string clientVersion;
	std::string language;
	std::string osVersion;
	std::string region;

	void List(Members& m) {
		m("fiu", fiu)("bundleId", bundleId)("platform", platform)("buildNumber", buildNumber)("deviceType", deviceType);
		m("clientVersion", clientVersion)("language", language)("osVersion", osVersion)("region", region);
	}
};

// The account as the authentication service sends it and AccountManagerStorage stores it.
class PlayerAccount : public IPlayerAccount {
public:
	const std::string& tenantId() const override { return tenantId_; }
	const std::string& id() const override { return id_; }
	const std::string& securityToken() const override { return securityToken_; }
	DateTime bannedUntil() const override { return bannedUntil_.value_or(DateTime()); }
	const std::string& banReason() const override { return banReason_; }
	DateTime lastLogin() const override { return lastLogin_.value_or(DateTime()); }
	DateTime createdAt() const override { return createdAt_.value_or(DateTime()); }
	DateTime updatedAt() const override { return updatedAt_.value_or(DateTime()); }
	const PlayerAccountData& accountData() const override { return accountData_; }

	void SetSecurityToken(std::string token) { securityToken_ = std::move(token); }
	void SetAccountData(PlayerAccountData accountData) { accountData_ = std::move(accountData); }

	void List(Members& m) {
		m("tenantId", tenantId_)("id", id_)("securityToken", securityToken_)("bannedUntil", bannedUntil_);
		m("banReason", banReason_)("lastLogin", lastLogin_)("createdAt", createdAt_)("updatedAt", updatedAt_);
		m("accountData", accountData_);
	}

private:
	std::string tenantId_;
	std::string id_;
	std::string securityToken_;
	std::optional<DateTime> bannedUntil_ = DateTime(); // the service may send null for a date
	std::string banReason_;
	std::optional<DateTime> lastLogin_ = DateTime();
	std::optional<DateTime> createdAt_ = DateTime();
	std::optional<DateTime> updatedAt_ = DateTime();
	PlayerAccountData accountData_;
};

} // namespace velmora

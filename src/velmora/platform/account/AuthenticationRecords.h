#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/json/Json.h"
#include "velmora/platform/account/PlayerAccount.h"

namespace velmora {

// Request and response bodies of the authentication service.

struct Provider {
	std::string providerName;
	std::string providerUserId;
	void List(Members& m) { m("providerName", providerName)("providerUserId", providerUserId); }
};

struct CreateRequest {
	std::string tenantId;
	std::string id; // chosen by the device
	PlayerAccountData accountData;
	void List(Members& m) { m("tenantId", tenantId)("id", id)("accountData", accountData); }
};

struct CreateResponse {
	std::optional<PlayerAccount> account;
	void List(Members& m) { m("account", account); }
};

struct AuthenticateRequest {
	std::string tenantId;
	std::string accountId;
	std::string securityToken;
	PlayerAccountData accountData;
	void List(Members& m) {
		m("tenantId", tenantId)("accountId", accountId)("securityToken", securityToken)("accountData", accountData);
	}
};

struct AuthenticateResponse {
	std::string id;
	void List(Members& m) { m("accountId", id); }
};

struct FetchResponse {
	std::optional<PlayerAccount> account; // without a valid token
	void List(Members& m) { m("account", account); }
};

struct GetAccountResponse {
	std::optional<PlayerAccount> account;
	std::vector<Provider> providers;
	void List(Members& m) { m("account", account)("providers", providers); }
};

struct GetPlayerProvidersResponse {
	std::vector<Provider> providers;
	void List(Members& m) { m("providers", providers); }
};

struct DisassociateAccountRequest {
	std::string tenantId;
	std::string accountId;
	void List(Members& m) { m("tenantId", tenantId)("accountId", accountId); }
};

struct ExchangeTokenResponse {
	std::string token;
	std::string accessToken;
	std::optional<OrderedMap<std::string, JsonValue>> metadata;
	void List(Members& m) { m("token", token)("accessToken", accessToken)("metadata", metadata); }
};

} // namespace velmora

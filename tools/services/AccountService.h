#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

// The stored state of one account.
struct LocalAccount {
	std::string tenantId;
	JsonValue accountData;
	std::vector<std::string> tokenHashes;           // one for each device; the tokens themselves are not kept
	bool hasSignedIn = false;                       // a token was used, so it has reached its device
	OrderedMap<std::string, std::string> providers; // the user's id at each linked identity provider

	void List(Members& m) {
		m("tenantId", tenantId)("accountData", accountData)("tokenHashes", tokenHashes);
		m("hasSignedIn", hasSignedIn)("providers", providers);
	}
};

// The authentication service: accounts, their tokens and their linked identity providers. It also authenticates the
// requests to all other services. The providers cannot be reached from here, so their tokens are not verified.
class AccountService : public StatefulService<OrderedMap<std::string, LocalAccount>> {
public:
	void AddRoutes(Router& router) override;
	void AddSettings(JsonValue& settings, const std::string& url) const override;

	bool Has(const std::string& accountId) const { return state.Contains(accountId); }
	// Issues an additional token for the account, as for a second device.
	std::string IssueToken(const std::string& accountId);
	// Throws an HttpError with status 401 unless the token is valid for the account.
	void CheckToken(const std::string& accountId, const std::string& token);

	std::set<std::string> exchangedCodes; // providers accept each once

private:
	const std::string* FindLinkedAccount(const std::string& provider, const std::string& userId) const;
	JsonValue Describe(const std::string& accountId, const std::string& token = {}) const;

	ServerResponse Create(const Call& call);
	ServerResponse Authenticate(const Call& call);
	ServerResponse Recover(const Call& call);
	ServerResponse Link(const Call& call);
	ServerResponse Unlink(const Call& call);
};

#pragma once

#include "base/collections/OrderedMap.h"
#include "services/LocalService.h"

struct LocalAccount {
	std::string tenantId;
	JsonValue accountData;
	std::vector<std::string> tokenHashes;           // one for each device; the tokens themselves are not kept
	bool hasSignedIn = false;                       // a token was used, so it has reached its device
	OrderedMap<std::string, std::string> providers; // the user's id at each linked sign-in service

	void List(Members& m) {
		m("tenantId", tenantId)("accountData", accountData)("tokenHashes", tokenHashes);
		m("hasSignedIn", hasSignedIn)("providers", providers);
	}
};

// The authentication service: accounts, their tokens, and the sign-in services linked to them. It also checks the token
// for the routes of all other services. No sign-in service can be asked from here, so any token of theirs is believed.
class AccountService : public StatefulService<OrderedMap<std::string, LocalAccount>> {
public:
	void AddRoutes(Router& router) override;
	void AddSettings(JsonValue& settings, const std::string& url) const override;

	bool Has(const std::string& accountId) const { return state.Contains(accountId); }
	// Another token for the account, as a second device needs it.
	std::string IssueToken(const std::string& accountId);
	// Throws an HttpError unless the token proves the account.
	void CheckToken(const std::string& accountId, const std::string& token);

private:
	const std::string* FindLinkedAccount(const std::string& provider, const std::string& userId) const;
	JsonValue Describe(const std::string& accountId, const std::string& token = {}) const;

	ServerResponse Create(const Call& call);
	ServerResponse Authenticate(const Call& call);
	ServerResponse Recover(const Call& call);
	ServerResponse Link(const Call& call);
	ServerResponse Unlink(const Call& call);
};

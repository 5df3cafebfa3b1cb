/*
 * Keeps the accounts and answers the routes that create, describe, authenticate, recover and link
 * them. AddRoutes also gives the router an authenticator, which takes an account id and a token
 * from the request headers. Tokens are made in IssueToken and checked in CheckToken; the state
 * holds only their SHA-256 hashes, so a token can be read just once, in the reply that issues it.
 * Errors leave the handlers as HttpError with the status to send.
 */
#include "services/AccountService.h"

#include "velmora/base/Guid.h"
#include "velmora/base/bytes/Hash.h"

#include <algorithm>

void AccountService::AddRoutes(Router& router) {
	router.SetAuthenticator([this](const ServerRequest& request) {
		const std::string accountId = request.Header("Velmora-Platform-Player-Id");
		CheckToken(accountId, request.Header("Velmora-Platform-Player-Token"));
		return accountId;
	});
	// One handler serves both routes below, because Describe returns the account and its providers
	// together.
	const auto describeOwn = [this](const Call& call) {
		call.RequireOwn(call.Argument("id"));
		return JsonResponse(Describe(call.playerId));
	};
	// These two are public because a new client has no token yet, and Authenticate checks the one
	// in its body by itself.
	router.AddPublic("POST", "/accounts", std::bind_front(&AccountService::Create, this));
	router.AddPublic("POST", "/accounts:authenticate", std::bind_front(&AccountService::Authenticate, this));
	router.Add("GET", "/accounts/{id}", describeOwn);
	router.Add("GET", "/accounts/{id}/providers", describeOwn);
	router.Add("GET", "/providers/{provider}/accounts", std::bind_front(&AccountService::Recover, this));
	router.Add("POST", "/providers/{provider}/accounts", std::bind_front(&AccountService::Link, this));
	router.Add("PUT", "/providers/{provider}/accounts", std::bind_front(&AccountService::Unlink, this));
	router.Add("POST", "/exchange", [this](const Call& call) {
		// insert reports false for a code that is in the set already, so a second exchange of the
		// same code fails with 400.
		if (!exchangedCodes.insert(call.Body()["code"].AsText()).second) throw HttpError{400, "the code was used"};
		return JsonResponse(OrderedMap<std::string, std::string>{
			{"token", Guid::New().ToText()}, {"accessToken", Guid::New().ToText()}});
	});
}

void AccountService::AddSettings(JsonValue& settings, const std::string& url) const {
	settings["Authentication"]["Address"] = url;
}

// The account must exist. The hash is added to the others, so tokens issued earlier stay valid.
std::string AccountService::IssueToken(const std::string& accountId) {
	const std::string token = Guid::New().ToText();
	state.At(accountId).tokenHashes.push_back(Sha256Hex(token));
	return token;
}

// An unknown account and a wrong token give the same error. Success has a side effect: it marks
// the account as signed in, after which Create no longer accepts a retry for it.
void AccountService::CheckToken(const std::string& accountId, const std::string& token) {
	LocalAccount* account = state.Find(accountId);
	if (!account || std::ranges::count(account->tokenHashes, Sha256Hex(token)) == 0)
		throw HttpError{401, "the token does not prove this account"};
	account->hasSignedIn = true;
}

// Searches all accounts, and returns null when none has this user at this provider. The result
// points to the key inside the state, so it must not be used after that entry is gone.
const std::string* AccountService::FindLinkedAccount(const std::string& provider, const std::string& userId) const {
	for (const auto& [id, account] : state) {
		const std::string* linked = account.providers.Find(provider);
		if (linked && *linked == userId) return &id;
	}
	return nullptr;
}

// Replies that issue no token leave the argument out and carry an empty securityToken.
JsonValue AccountService::Describe(const std::string& accountId, const std::string& token) const {
	const LocalAccount& account = state.At(accountId);
	JsonValue json;
	json["account"]["tenantId"] = account.tenantId;
	json["account"]["id"] = accountId;
	json["account"]["securityToken"] = token;
	json["account"]["accountData"] = account.accountData;
	// Set explicitly, so that an account without providers has an empty list and not a missing
	// one.
	json["providers"] = JsonValue::Array();
	for (const auto& [name, userId] : account.providers) {
		JsonValue& provider = json["providers"].Add({});
		provider["providerName"] = name;
		provider["providerUserId"] = userId;
	}
	return json;
}

ServerResponse AccountService::Create(const Call& call) {
	const JsonValue body = call.Body();
	const std::string& id = body["id"].AsText();
	// Idempotent: the same device may retry when the response with its token was lost.
	const LocalAccount* existing = state.Find(id);
	// A retry passes only while no token of the account has been used and the "fiu" values match.
	// Anything else is a conflict, so that an account in use is not overwritten.
	if (existing && (existing->hasSignedIn || existing->accountData["fiu"] != body["accountData"]["fiu"]))
		throw HttpError{409, "the account exists already"};
	// Stored before IssueToken, which looks the account up. The new entry starts without token
	// hashes, so after a retry the token from the lost response is no longer valid.
	state.Set(id, {body["tenantId"].AsText(), body["accountData"], {}, false, {}});
	return JsonResponse(Describe(id, IssueToken(id)));
}

ServerResponse AccountService::Authenticate(const Call& call) {
	const JsonValue body = call.Body();
	const std::string& id = body["accountId"].AsText();
	CheckToken(id, body["securityToken"].AsText());
	// CheckToken has thrown by now if the account is unknown, so the lookup finds it. The data
	// sent replaces the stored data as a whole.
	state.At(id).accountData = body["accountData"];
	JsonValue reply;
	reply["accountId"] = id;
	return JsonResponse(reply);
}

// The reply describes the linked account, which need not be the caller's own, and carries an
// additional token for it. The tokens of its other devices keep working.
ServerResponse AccountService::Recover(const Call& call) {
	const std::string* id = FindLinkedAccount(call.Argument("provider"), call.Parameter("providerUserId"));
	if (!id) throw HttpError{404, "no account is linked to this user"};
	return JsonResponse(Describe(*id, IssueToken(*id)));
}

ServerResponse AccountService::Link(const Call& call) {
	const JsonValue body = call.Body();
	call.RequireOwn(body["accountId"].AsText());
	const std::string& userId = body["providerUserId"].AsText();
	const std::string* linked = FindLinkedAccount(call.Argument("provider"), userId);
	// Linking the same user to the same account again passes and stores the same value, so a
	// client can repeat the request.
	if (linked && *linked != call.playerId) throw HttpError{409, "the user is linked to another account"};
	state.At(call.playerId).providers.Set(call.Argument("provider"), userId);
	return JsonResponse(Describe(call.playerId));
}

// The provider comes from the path and the body supplies only the account, so the link goes
// whichever user id it held.
ServerResponse AccountService::Unlink(const Call& call) {
	call.RequireOwn(call.Body()["accountId"].AsText());
	state.At(call.playerId).providers.Remove(call.Argument("provider"));
	return JsonResponse(Describe(call.playerId));
}

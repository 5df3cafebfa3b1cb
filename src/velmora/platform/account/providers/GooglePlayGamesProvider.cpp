/*
 * Signs in through the shared games service and turns that sign-in into tokens in steps, each
 * started by the callback of the one before. The player is authenticated, server-side access
 * yields an auth code, and the token exchanger trades the code for a payload. CompleteLogin then
 * joins the service's user id with the payload's tokens into playerInfo. A failed manual
 * authentication or exchange ends the chain with the failure callback, and playerInfo stays as it
 * was.
 */
#include "velmora/platform/account/providers/GooglePlayGamesProvider.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/account/ProviderType.h"
#include "velmora/platform/core/Result.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

namespace {

std::string NamesOf(const std::vector<GamesAuthScope>& scopes) {
	std::vector<std::string> names;
	for (const GamesAuthScope scope : scopes) names.push_back(NameOf(scope));
	return Join(names, ", ");
}

// Tells missing metadata, "null", from metadata without entries, which gives an empty text. Two
// entries read like "a:1, b:2".
std::string MetadataText(const ExchangedTokenPayload& payload) {
	if (!payload.metadata) return "null";
	std::vector<std::string> pairs;
	for (const auto& [key, value] : *payload.metadata) pairs.push_back(key + ":" + TextOf(value));
	return Join(pairs, ", ");
}

} // namespace

GooglePlayGamesProvider::GooglePlayGamesProvider(
	const std::shared_ptr<IPlatformLogger>& logger, std::shared_ptr<IGooglePlayGamesTokenExchanger> tokenExchanger)
	: logger(logger->Extend()->WithPrefix("[GooglePlayGames]")),
	  tokenExchanger(std::move(tokenExchanger)),
	  gamesService(IGamesService::CurrentShared()) {
	// This first attempt is only logged, whatever its outcome, because LoginWithScopes checks the
	// state again and can authenticate manually.
	gamesService->Authenticate(WhileAlive(this, [this](GamesSignInStatus status) {
		if (status == GamesSignInStatus::Success)
			this->logger->LogDebug("Continuing with Play Games Services");
		else
			this->logger->LogDebug("Initial authentication failed with status: " + NameOf(status));
	}));
}

// An authenticated player goes straight to the credentials. Otherwise manual authentication comes
// first, and if it fails, the caller gets the name of the status as its message.
void GooglePlayGamesProvider::LoginWithScopes(
	std::vector<GamesAuthScope> additionalScopes, Success success, Failure failure) {
	if (gamesService->isAuthenticated()) {
		LogPlayer("Player is already authenticated. Retrieving player credentials...");
		return CompleteLogin(additionalScopes, std::move(success), std::move(failure));
	}
	// The lambda copies the scopes and callbacks, since it may run after this method has returned.
	gamesService->ManuallyAuthenticate(
		WhileAlive(this, [this, additionalScopes, success, failure](GamesSignInStatus status) {
			if (status != GamesSignInStatus::Success) {
				logger->LogError("Failed to login. Error: " + NameOf(status));
				return Answer(failure, NameOf(status));
			}
			LogPlayer("Manual authentication succeeded. Retrieving player credentials...");
			CompleteLogin(additionalScopes, success, failure);
		}));
}

void GooglePlayGamesProvider::CompleteLogin(
	const std::vector<GamesAuthScope>& additionalScopes, Success success, Failure failure) {
	RetrievePlayerCredentials(additionalScopes,
		WhileAlive(this,
			[this, success](const ExchangedTokenPayload& payload) {
				// Assigned before the answer, which passes on this same member. The id comes from
				// the games service, the two tokens from the exchange.
				playerInfo = {gamesService->user().id, payload.token, payload.accessToken};
				Answer(success, playerInfo);
			}),
		WhileAlive(this, [this, failure](const PlatformAccountError& error) {
			logger->LogError("Failed to retrieve player credentials: " + error.message);
			// Only the message reaches the caller; the error's code ends here.
			Answer(failure, error.message);
		}));
}

// Fetches the auth code and hands it to ExchangeCode, which then answers one of the two callbacks.
void GooglePlayGamesProvider::RetrievePlayerCredentials(const std::vector<GamesAuthScope>& additionalScopes,
	Callback<ExchangedTokenPayload> callback, Callback<PlatformAccountError> failure) {
	logger->LogDebug("Requesting auth code with the following additional scopes: [" + NamesOf(additionalScopes) + "]");
	gamesService->RequestServerSideAccess(
		false, additionalScopes, WhileAlive(this, [this, callback, failure](const IGamesService::Access& access) {
			// The granted scopes are logged next to the player, so they can be compared with the
			// requested ones logged above.
			LogPlayer("Auth code granted.", NamesOf(access.grantedScopes));
			ExchangeCode(access, callback, failure);
		}));
}

void GooglePlayGamesProvider::ExchangeCode(const IGamesService::Access& access,
	Callback<ExchangedTokenPayload> callback, Callback<PlatformAccountError> failure) {
	// Without an exchanger the code cannot become a token, so the login fails here, and
	// CompleteLogin passes on "Missing token exchanger".
	if (!tokenExchanger) {
		logger->LogError("No token exchanger provided");
		return Answer(failure, {500, "Missing token exchanger"});
	}
	logger->LogDebug("Exchanging auth code for access token...");
	tokenExchanger->ExchangeToken(access.authCode,
		WhileAlive(this,
			[this, callback](const ExchangedTokenPayload& payload) {
				// Logs the payload's metadata and leaves out its token fields.
				logger->LogDebug("Auth code successfully exchanged", {{"metadata", MetadataText(payload)}});
				Answer(callback, payload);
			}),
		WhileAlive(this, [this, failure](const PlatformAccountError& error) {
			logger->LogError("Failed to exchange auth code: " + error.message);
			// Passes the whole error on, since CompleteLogin logs and unpacks it.
			Answer(failure, error);
		}));
}

void GooglePlayGamesProvider::LogPlayer(const char* message, std::optional<std::string> grantedScopes) const {
	const GamesUser user = gamesService->user();
	LogFields fields{{"gameId", user.gameId}, {"id", user.id}, {"username", user.userName}};
	// Added only when given, so entries written before access is granted have no such field
	// instead of an empty one.
	if (grantedScopes) fields["grantedScopes"] = *grantedScopes;
	logger->LogDebug(message, fields);
}

std::string GooglePlayGamesProvider::GetProviderName() const {
	return ProviderTypes::ToCanonicalString(ProviderType::GooglePlayGames);
}

} // namespace velmora

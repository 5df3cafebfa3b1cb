#pragma once

#include "velmora/base/Owned.h"
#include "velmora/engine/phone/GamesService.h"
#include "velmora/platform/account/ILoginProvider.h"
#include "velmora/platform/account/providers/GooglePlayGamesTokenExchanger.h"

namespace velmora {

// Signs in with Google Play Games. Each login requests a new authorization code, which the authentication service
// exchanges for a token. Logout does nothing: only the player can sign out, on the device.
class GooglePlayGamesProvider : public Owned, public IGooglePlayGamesProvider {
public:
	// Starts a silent sign-in, without asking the player.
	GooglePlayGamesProvider(
		const std::shared_ptr<IPlatformLogger>& logger, std::shared_ptr<IGooglePlayGamesTokenExchanger> tokenExchanger);

	void Login(Success success, Failure failure) override {
		LoginWithScopes({}, std::move(success), std::move(failure));
	}
	void LoginWithScopes(std::vector<GamesAuthScope> additionalScopes, Success success, Failure failure);
	void RetrievePlayerCredentials(const std::vector<GamesAuthScope>& additionalScopes,
		Callback<ExchangedTokenPayload> callback, Callback<PlatformAccountError> failure);

	bool Logout() override { return true; }
	bool IsLogged() const override { return gamesService->isAuthenticated(); }
	std::string GetUserId() const override { return playerInfo.id; }
	std::string GetUserToken() const override { return playerInfo.token; }
	std::string GetUserAccessToken() const override { return playerInfo.accessToken.value_or(std::string()); }
	std::string GetProviderName() const override;

private:
	void CompleteLogin(const std::vector<GamesAuthScope>& additionalScopes, Success success, Failure failure);
	void ExchangeCode(const IGamesService::Access& access, Callback<ExchangedTokenPayload> callback,
		Callback<PlatformAccountError> failure);
	void LogPlayer(const char* message, std::optional<std::string> grantedScopes = {}) const;

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IGooglePlayGamesTokenExchanger> tokenExchanger;
	const std::shared_ptr<IGamesService> gamesService;
	PlayerInfoFromProvider playerInfo; // of the last successful login
};

} // namespace velmora

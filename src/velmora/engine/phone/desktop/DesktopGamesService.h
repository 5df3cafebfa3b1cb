#pragma once

#include "velmora/engine/phone/GamesService.h"

namespace velmora {

// The desktop's games service: every sign-in fails, unless a test scripts a player.
class DesktopGamesService : public IGamesService {
public:
	GamesSignInStatus automaticAnswer = GamesSignInStatus::InternalError;
	GamesSignInStatus answer = GamesSignInStatus::InternalError;
	GamesUser player;
	Access access;

	void Authenticate(std::function<void(GamesSignInStatus)> receiver) override { SignIn(automaticAnswer, receiver); }
	void ManuallyAuthenticate(std::function<void(GamesSignInStatus)> receiver) override { SignIn(answer, receiver); }
	bool isAuthenticated() const override { return isSignedIn; }
	GamesUser user() const override { return isSignedIn ? player : GamesUser(); }
	void RequestServerSideAccess(bool forceRefreshToken, const std::vector<GamesAuthScope>& scopes,
		std::function<void(const Access&)> receiver) override;

private:
	void SignIn(GamesSignInStatus status, const std::function<void(GamesSignInStatus)>& receiver);

	bool isSignedIn = false;
};

} // namespace velmora

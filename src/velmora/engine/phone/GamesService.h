#pragma once

#include "velmora/base/Enum.h"
#include "velmora/engine/injection/ProcessWide.h"

#include <functional>
#include <string>
#include <vector>

namespace velmora {

ENUM(GamesSignInStatus, Success, InternalError, Canceled);
ENUM(GamesAuthScope, EMAIL, PROFILE, OPEN_ID);

struct GamesUser {
	std::string id;
	std::string userName;
	std::string gameId;
};

// The phone's games service, with its player accounts. Each callback runs once, on the main thread at an update point.
class IGamesService : public ProcessWide<IGamesService> {
public:
	virtual ~IGamesService() = default;
	// On a desktop: DesktopGamesService, to which nobody is signed in.
	static std::shared_ptr<IGamesService> MakeDefault();

	// Silent sign-in, without a prompt.
	virtual void Authenticate(std::function<void(GamesSignInStatus)> receiver) = 0;
	virtual void ManuallyAuthenticate(std::function<void(GamesSignInStatus)> receiver) = 0;
	virtual bool isAuthenticated() const = 0;
	virtual GamesUser user() const = 0;

	struct Access {
		std::string authCode; // good for one exchange by a server
		std::vector<GamesAuthScope> grantedScopes;
	};
	virtual void RequestServerSideAccess(bool forceRefreshToken, const std::vector<GamesAuthScope>& scopes,
		std::function<void(const Access&)> receiver) = 0;
};

} // namespace velmora

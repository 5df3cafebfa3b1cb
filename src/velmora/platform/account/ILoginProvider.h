#pragma once

#include "velmora/base/records/Members.h"
#include "velmora/platform/core/Callback.h"

#include <memory>
#include <optional>
#include <string>

namespace velmora {

// The user whom a sign-in provider returned, with the token that proves it to the authentication service.
struct PlayerInfoFromProvider {
	std::string id;
	std::string token;
	std::optional<std::string> accessToken = {}; // Google Play Games only

	void List(Members& m) { m("Id", id)("Token", token); }
};

// A sign-in provider on this device, such as Google or Facebook. It knows its signed-in user, and whether that user is
// linked to the current account. Linking itself is the login controller's task. Getters return empty texts while nobody
// is signed in.
class ILoginProvider {
public:
	using Success = Callback<PlayerInfoFromProvider>;
	using Failure = Callback<std::string>;

	virtual ~ILoginProvider() = default;
	virtual void Login(Success success, Failure failure) = 0;
	// True when the sign-out is done or has started.
	virtual bool Logout() = 0;
	virtual bool IsLogged() const = 0;
	virtual bool isAssociated() const { return isAssociated_; }
	virtual void SetAssociated(bool isAssociated) { isAssociated_ = isAssociated; }
	virtual bool IsWaitingLoginResponse() const { return false; }
	// Whether the provider is available on this device now.
	virtual bool IsEnabled() const { return true; }
	virtual std::string GetUserId() const = 0;
	virtual std::string GetUserToken() const = 0;
	// The name used in the authentication service's routes.
	virtual std::string GetProviderName() const = 0;

private:
	bool isAssociated_ = false;
};

class IGooglePlayGamesProvider : public ILoginProvider {
public:
	virtual std::string GetUserAccessToken() const = 0;
};

} // namespace velmora

#pragma once

#include "base/records/Members.h"
#include "platform/core/Callback.h"

#include <memory>
#include <optional>
#include <string>

namespace Velmora {

// A user of an outside sign-in service, with what proves it to the authentication service.
struct PlayerInfoFromProvider {
	std::string id;
	std::string token;
	std::optional<std::string> accessToken = {}; // of the games service only

	void List(Members& m) { m("Id", id)("Token", token); }
};

// The device's half of one way to sign in. It keeps the signed-in user and whether that user is linked to the current
// account; what this means for accounts is the login controller's business. Texts are empty while nobody is signed in.
class ILoginProvider {
public:
	using Success = Callback<PlayerInfoFromProvider>;
	using Failure = Callback<std::string>;

	virtual ~ILoginProvider() = default;
	virtual void Login(Success success, Failure failure) = 0;
	// Whether the sign-out was done or has begun.
	virtual bool Logout() = 0;
	virtual bool IsLogged() const = 0;
	virtual bool isAssociated() const { return isAssociated_; }
	virtual void SetAssociated(bool isAssociated) { isAssociated_ = isAssociated; }
	virtual bool IsWaitingLoginResponse() const { return false; }
	// Whether it works on this device now.
	virtual bool IsEnabled() const { return true; }
	virtual std::string GetUserId() const = 0;
	virtual std::string GetUserToken() const = 0;
	// As the authentication service's routes spell it.
	virtual std::string GetProviderName() const = 0;

private:
	bool isAssociated_ = false;
};

class IGooglePlayGamesProvider : public ILoginProvider {
public:
	virtual std::string GetUserAccessToken() const = 0;
};

} // namespace Velmora

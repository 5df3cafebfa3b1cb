#pragma once

#include "velmora/engine/injection/ProcessWide.h"

#include <functional>
#include <string>

namespace velmora {

struct SignInAnswer {
	std::string userId;
	std::string token;
	std::string error; // empty on success
};

// Signing in with the account that the player has on the device. Each callback runs once, on the main thread at an
// update point.
class ISignIn : public ProcessWide<ISignIn> {
public:
	virtual ~ISignIn() = default;
	// On a desktop it is unavailable, and every sign-in fails.
	static std::shared_ptr<ISignIn> MakeDefault();

	virtual bool isAvailable() const = 0;
	virtual bool Initialize() = 0;
	virtual void SignIn(std::function<void(const SignInAnswer&)> receiver) = 0;
	// The error is empty on success.
	virtual void SignOut(std::function<void(const std::string& error)> receiver) = 0;
	virtual bool isSignedIn() const = 0;
	virtual std::string userId() const = 0;
	virtual std::string idToken() const = 0;
	virtual std::string accessToken() const = 0;
};

} // namespace velmora

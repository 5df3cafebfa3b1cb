#pragma once

#include "velmora/engine/phone/SignIn.h"

namespace velmora {

// The desktop's sign-in: unavailable, unless a test scripts an account.
class DesktopSignIn : public ISignIn {
public:
	bool initializes = true; // having no account to offer is no failure to start
	bool available = false;
	SignInAnswer answer{{}, {}, "Signing in is unavailable on this device"};

	bool isAvailable() const override { return available; }
	bool Initialize() override { return initializes; }
	void SignIn(std::function<void(const SignInAnswer&)> receiver) override;
	void SignOut(std::function<void(const std::string& error)> receiver) override;
	bool isSignedIn() const override { return !user.token.empty(); }
	std::string userId() const override { return user.userId; }
	std::string idToken() const override { return user.token; }
	std::string accessToken() const override { return {}; }

private:
	SignInAnswer user;
};

} // namespace velmora

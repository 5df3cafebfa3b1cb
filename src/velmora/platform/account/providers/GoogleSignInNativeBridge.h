#pragma once

#include "velmora/platform/account/providers/IGoogleSignInNativeBridge.h"

namespace velmora {

class IPlatformLogger;

// Google Sign-In on this device. The user's id is taken from the signed ID token, not from the separate field that the
// device returns.
class GoogleSignInNativeBridge : public IGoogleSignInNativeBridge {
public:
	explicit GoogleSignInNativeBridge(std::shared_ptr<IPlatformLogger> logger);

	void Initialize() override { platformBridge->Initialize(); }
	void SignIn(SignInSuccess success, Failure failure) override;
	void SignOut(Callback<> success, Failure failure) override {
		platformBridge->SignOut(std::move(success), std::move(failure));
	}
	bool IsSignedIn() const override { return platformBridge->IsSignedIn(); }
	std::string GetGoogleId() const override { return platformBridge->GetGoogleId(); }
	std::string GetIdToken() const override { return platformBridge->GetIdToken(); }
	bool IsAvailable() const override { return true; }

private:
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IGoogleSignInNativeBridge> platformBridge;
};

} // namespace velmora

#pragma once

#include "velmora/engine/phone/SignIn.h"
#include "velmora/platform/account/providers/IGoogleSignInNativeBridge.h"

namespace velmora {

class IPlatformLogger;

// Google Sign-In on Android. Native exceptions become failure messages or log lines.
class GoogleSignInAndroidBridge : public IGoogleSignInNativeBridge {
public:
	explicit GoogleSignInAndroidBridge(std::shared_ptr<IPlatformLogger> logger)
		: logger(std::move(logger)), signIn(ISignIn::CurrentShared()) {}

	void Initialize() override;
	void SignIn(SignInSuccess success, Failure failure) override;
	void SignOut(Callback<> success, Failure failure) override;
	bool IsSignedIn() const override;
	std::string GetGoogleId() const override;
	std::string GetIdToken() const override;
	std::string GetAccessToken() const;
	// True before Initialize, since the device cannot be asked earlier.
	bool IsAvailable() const override;

private:
	template<class T>
	T Ask(T (ISignIn::*question)() const, const char* problem) const;

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<ISignIn> signIn;
	bool isInitialized = false;
};

} // namespace velmora

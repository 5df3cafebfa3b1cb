#pragma once

#include "base/Owned.h"
#include "engine/phone/SignIn.h"
#include "platform/account/ILoginProvider.h"

namespace Velmora {

class IPlatformLogger;

class IGoogleSignInNativeBridge {
public:
	using SignInSuccess = Callback<PlayerInfoFromProvider>;
	using Failure = Callback<std::string>;

	virtual ~IGoogleSignInNativeBridge() = default;
	virtual void Initialize() = 0;
	virtual void SignIn(SignInSuccess success, Failure failure) = 0;
	virtual void SignOut(Callback<> success, Failure failure) = 0;
	virtual bool IsSignedIn() const = 0;
	virtual bool IsAvailable() const = 0;
};

// The phone's sign-in with a Google account. Whoever signs in is named by the token, not by what the phone says beside
// it.
class GoogleSignInNativeBridge : public Owned, public IGoogleSignInNativeBridge {
public:
	explicit GoogleSignInNativeBridge(std::shared_ptr<IPlatformLogger> logger)
		: logger(std::move(logger)), signIn(ISignIn::CurrentShared()) {}

	void Initialize() override;
	void SignIn(SignInSuccess success, Failure failure) override;
	void SignOut(Callback<> success, Failure failure) override;
	bool IsSignedIn() const override;
	bool IsAvailable() const override { return true; }

private:
	PlayerInfoFromProvider UserOf(const SignInAnswer& answer) const;

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<ISignIn> signIn;
	bool isInitialized = false;
};

} // namespace Velmora

#pragma once

#include "velmora/platform/account/ILoginProvider.h"

namespace velmora {

// The native Google Sign-In API. Getters return empty texts while nobody is signed in.
class IGoogleSignInNativeBridge {
public:
	using SignInSuccess = Callback<PlayerInfoFromProvider>;
	using Failure = Callback<std::string>;

	virtual ~IGoogleSignInNativeBridge() = default;
	virtual void Initialize() = 0;
	virtual void SignIn(SignInSuccess success, Failure failure) = 0;
	virtual void SignOut(Callback<> success, Failure failure) = 0;
	virtual bool IsSignedIn() const = 0;
	virtual std::string GetGoogleId() const = 0;
	virtual std::string GetIdToken() const = 0;
	virtual bool IsAvailable() const = 0;
};

} // namespace velmora

#pragma once

#include "platform/account/ILoginProvider.h"

namespace Velmora {

// The way to a Google account that the player has on the phone. Texts are empty while nobody is signed in.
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

} // namespace Velmora

#pragma once

#include "velmora/base/Enum.h"
#include "velmora/platform/core/Callback.h"

#include <string>

namespace velmora {

ENUM(UserDetectionStatus, LikelyReal, Unknown, Unsupported);
ENUM(UserCredentialState, Revoked, Authorized, NotFound);

// Signing in with an Apple account.
class ISignInWithApple {
public:
	struct UserInfo {
		std::string userId = {};
		std::string email = {};
		std::string displayName = {};
		std::string idToken = {};
		std::string error = {};
		UserDetectionStatus userDetectionStatus = {};
	};
	struct CallbackArgs {
		UserCredentialState credentialState = {};
		UserInfo userInfo = {};
		std::string error = {}; // empty on success
	};
	using Receiver = Callback<CallbackArgs>;

	virtual ~ISignInWithApple() = default;
	// The overloads without a receiver report through the events of SignInWithApple.
	virtual void Login() = 0;
	virtual void Login(Receiver receiver) = 0;
	virtual void GetCredentialState(const std::string& userId) = 0;
	virtual void GetCredentialState(const std::string& userId, Receiver receiver) = 0;
};

} // namespace velmora

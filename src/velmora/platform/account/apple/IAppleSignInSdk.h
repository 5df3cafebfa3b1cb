#pragma once

#include "velmora/engine/injection/ProcessWide.h"
#include "velmora/platform/account/apple/ISignInWithApple.h"

namespace velmora {

// The native "Sign in with Apple" API. Callbacks run on the main thread.
class IAppleSignInSdk : public ProcessWide<IAppleSignInSdk> {
public:
	virtual ~IAppleSignInSdk() = default;
	// An implementation that never calls back, since only Apple devices have this API.
	static std::shared_ptr<IAppleSignInSdk> MakeDefault();

	// `result` is 0 when the player did not sign in.
	virtual void Login(std::function<void(int result, const ISignInWithApple::UserInfo& user)> receiver) = 0;
	virtual void GetCredentialState(
		const std::string& userId, std::function<void(UserCredentialState state)> receiver) = 0;
};

} // namespace velmora

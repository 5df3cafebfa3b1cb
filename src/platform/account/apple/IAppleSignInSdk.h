#pragma once

#include "engine/injection/ProcessWide.h"
#include "platform/account/apple/ISignInWithApple.h"

namespace Velmora {

// The maker's own library on this device. It answers on the main thread.
class IAppleSignInSdk : public ProcessWide<IAppleSignInSdk> {
public:
	virtual ~IAppleSignInSdk() = default;
	// Only devices of another kind have it: here nothing is ever answered.
	static std::shared_ptr<IAppleSignInSdk> MakeDefault();

	// The result is 0 when nobody signed in.
	virtual void Login(std::function<void(int result, const ISignInWithApple::UserInfo& user)> receiver) = 0;
	virtual void GetCredentialState(
		const std::string& userId, std::function<void(UserCredentialState state)> receiver) = 0;
};

} // namespace Velmora

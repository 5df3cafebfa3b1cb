#pragma once

#include "base/events/BindableEvent.h"
#include "platform/account/apple/ISignInWithApple.h"

namespace Velmora {

class IAppleSignInSdk;

// Lets one sign-in, and one question about a user, be under way at a time.
class SignInWithApple : public Owned, public ISignInWithApple, public IDisposable {
public:
	SignInWithApple();

	IEventBinder<CallbackArgs>& onLogin() { return onLogin_; }
	IEventBinder<CallbackArgs>& onCredentialState() { return onCredentialState_; }
	IEventBinder<CallbackArgs>& onError() { return onError_; }

	void Login() override;
	// Throws while another sign-in is under way.
	void Login(Receiver receiver) override;
	void GetCredentialState(const std::string& userId) override;
	void GetCredentialState(const std::string& userId, Receiver receiver) override;
	// Nobody is answered any more.
	void Dispose() override;

private:
	void Tell(BindableEvent<CallbackArgs>& event, const CallbackArgs& answer);

	const std::shared_ptr<IAppleSignInSdk> sdk;
	Receiver loginReceiver;
	Receiver credentialStateReceiver;
	BindableEvent<CallbackArgs> onLogin_{true};
	BindableEvent<CallbackArgs> onCredentialState_{true};
	BindableEvent<CallbackArgs> onError_{true};
};

} // namespace Velmora

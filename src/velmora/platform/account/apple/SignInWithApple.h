#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/account/apple/ISignInWithApple.h"

namespace velmora {

class IAppleSignInSdk;

// Signs in with an Apple account, one attempt at a time. Results that no receiver takes are raised as events.
class SignInWithApple : public Owned, public ISignInWithApple, public IDisposable {
public:
	SignInWithApple();

	IEventBinder<CallbackArgs>& onLogin() { return onLogin_; }
	IEventBinder<CallbackArgs>& onCredentialState() { return onCredentialState_; }
	IEventBinder<CallbackArgs>& onError() { return onError_; }

	void Login() override;
	// Throws while a sign-in is in progress.
	void Login(Receiver receiver) override;
	void GetCredentialState(const std::string& userId) override;
	void GetCredentialState(const std::string& userId, Receiver receiver) override;
	// Drops pending receivers.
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

} // namespace velmora

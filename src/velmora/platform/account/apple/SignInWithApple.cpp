/*
 * Passes sign-in calls to the Apple SDK and keeps each receiver in a member until the SDK answers.
 * The calls without a receiver supply one that raises an event, so both kinds take the same path.
 * Dispose empties both members.
 */
#include "velmora/platform/account/apple/SignInWithApple.h"

#include "velmora/base/Exception.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/platform/account/apple/IAppleSignInSdk.h"

namespace velmora {

namespace {

// A login on this SDK stays pending, so a second one throws until Dispose has dropped the
// receiver.
class NoAppleSignInSdk : public IAppleSignInSdk {
	void Login(std::function<void(int result, const ISignInWithApple::UserInfo& user)>) override {}
	void GetCredentialState(const std::string&, std::function<void(UserCredentialState state)>) override {}
};

} // namespace

std::shared_ptr<IAppleSignInSdk> IAppleSignInSdk::MakeDefault() { return std::make_shared<NoAppleSignInSdk>(); }

SignInWithApple::SignInWithApple() : sdk(IAppleSignInSdk::CurrentShared()) {}

// An answer with an error goes to onError_, whichever event was meant.
void SignInWithApple::Tell(BindableEvent<CallbackArgs>& event, const CallbackArgs& answer) {
	(answer.error.empty() ? event : onError_).Set(answer);
}

void SignInWithApple::Login() {
	Login([this](const CallbackArgs& answer) { Tell(onLogin_, answer); });
}

void SignInWithApple::Login(Receiver receiver) {
	// There is one slot for the receiver, and a second login would overwrite it.
	if (loginReceiver) throw InvalidOperationException("Login called while another login is in progress");
	loginReceiver = std::move(receiver);
	sdk->Login(WhileAlive(this, [this](int result, const UserInfo& user) {
		const CallbackArgs answer = result == 0 ? CallbackArgs{.error = user.error} : CallbackArgs{.userInfo = user};
		// The slot is emptied before the call, so the receiver can start a new login itself.
		Answer(std::exchange(loginReceiver, nullptr), answer);
	}));
}

void SignInWithApple::GetCredentialState(const std::string& userId) {
	GetCredentialState(userId, [this](const CallbackArgs& answer) { Tell(onCredentialState_, answer); });
}

void SignInWithApple::GetCredentialState(const std::string& userId, Receiver receiver) {
	credentialStateReceiver = std::move(receiver);
	sdk->GetCredentialState(userId, WhileAlive(this, [this](UserCredentialState state) {
		Answer(std::exchange(credentialStateReceiver, nullptr), {.credentialState = state});
	}));
}

void SignInWithApple::Dispose() {
	loginReceiver = nullptr;
	credentialStateReceiver = nullptr;
}

} // namespace velmora

/*
 * Answers sign-in and sign-out requests through tasks posted to the main thread.
 */
#include "velmora/engine/phone/desktop/DesktopSignIn.h"

#include "velmora/engine/tasks/MainThread.h"

namespace velmora {

std::shared_ptr<ISignIn> ISignIn::MakeDefault() { return std::make_shared<DesktopSignIn>(); }

void DesktopSignIn::SignIn(std::function<void(const SignInAnswer&)> receiver) {
	// A failed answer leaves an earlier user signed in.
	if (answer.error.empty()) user = answer;
	MainThread::Post([receiver, answer = answer] { receiver(answer); });
}

void DesktopSignIn::SignOut(std::function<void(const std::string& error)> receiver) {
	// Must be worked out before user is cleared, as isSignedIn() looks at its token.
	const std::string error = isSignedIn() ? "" : "Nobody is signed in";
	user = {};
	MainThread::Post([receiver, error] { receiver(error); });
}

} // namespace velmora

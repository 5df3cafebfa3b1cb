/*
 * Wraps the phone's Google sign-in so that its exceptions reach callers as failure answers or as
 * false. Initialize has to succeed first: until then SignIn and SignOut answer with a failure and
 * IsSignedIn says false. A successful sign-in passes through UserOf, which settles the player's id
 * before the caller hears of it.
 */
#include "platform/account/providers/GoogleSignInBridge.h"

#include "platform/core/Result.h"
#include "platform/core/identity/JWTHelper.h"
#include "platform/core/logging/IPlatformLogger.h"

namespace Velmora {

// An exception skips the assignment, so the flag keeps its former value, which is false on a first
// call.
void GoogleSignInNativeBridge::Initialize() {
	try {
		isInitialized = signIn->Initialize();
		if (!isInitialized) logger->LogWarning("Native initialize() returned false");
	} catch (const std::exception& exception) {
		logger->LogError(std::string("Failed to initialize Android Google Sign-In bridge: ") + exception.what());
	}
}

void GoogleSignInNativeBridge::SignIn(SignInSuccess success, Failure failure) {
	if (!isInitialized) return Answer(failure, "Bridge not initialized");
	try {
		// The captured self keeps the bridge alive until the phone answers, because UserOf still
		// needs its logger.
		signIn->SignIn([self = SharedFrom(this), success, failure](const SignInAnswer& answer) {
			if (answer.error.empty())
				Answer(success, self->UserOf(answer));
			else
				Answer(failure, answer.error);
		});
	} catch (const std::exception& exception) {
		Answer(failure, std::string("Sign-in failed: ") + exception.what());
	}
}

// The phone's id is the fallback: it stays when the token is empty, cannot be decoded or has no
// "sub" claim. With the id "a" and a token whose "sub" is "b", the user becomes "b".
PlayerInfoFromProvider GoogleSignInNativeBridge::UserOf(const SignInAnswer& answer) const {
	PlayerInfoFromProvider user{answer.userId, answer.token};
	if (answer.token.empty()) return user;
	const std::optional<JsonValue> claims = JWTHelper(logger).DecodePayload(answer.token);
	const JsonValue* subject = claims ? claims->Find("sub") : nullptr;
	if (subject && !subject->IsNull()) user.id = TextOf(*subject);
	return user;
}

void GoogleSignInNativeBridge::SignOut(Callback<> success, Failure failure) {
	if (!isInitialized) return Answer(failure, "Bridge not initialized");
	try {
		signIn->SignOut([success, failure](const std::string& error) {
			if (error.empty())
				Answer(success);
			else
				Answer(failure, error);
		});
	} catch (const std::exception& exception) {
		Answer(failure, std::string("Sign-out failed: ") + exception.what());
	}
}

bool GoogleSignInNativeBridge::IsSignedIn() const {
	if (!isInitialized) return false;
	try {
		return signIn->isSignedIn();
	} catch (const std::exception& exception) {
		logger->LogError(std::string("Failed to check sign-in status: ") + exception.what());
		return false;
	}
}

} // namespace Velmora

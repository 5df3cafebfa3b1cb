#include "velmora/platform/account/providers/GoogleSignInAndroidBridge.h"

#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

static constexpr const char* NotInitialized = "Bridge not initialized";

void GoogleSignInAndroidBridge::Initialize() {
	try {
		isInitialized = signIn->Initialize();
		if (!isInitialized) logger->LogWarning("Native initialize() returned false");
	} catch (const std::exception& exception) {
		logger->LogError(std::string("Failed to initialize Android Google Sign-In bridge: ") + exception.what());
	}
}

void GoogleSignInAndroidBridge::SignIn(SignInSuccess success, Failure failure) {
	if (!isInitialized) return Answer(failure, NotInitialized);
	try {
		signIn->SignIn([success, failure](const SignInAnswer& answer) {
			if (answer.error.empty())
				Answer(success, {answer.userId, answer.token});
			else
				Answer(failure, answer.error);
		});
	} catch (const std::exception& exception) {
		Answer(failure, std::string("Sign-in failed: ") + exception.what());
	}
}

void GoogleSignInAndroidBridge::SignOut(Callback<> success, Failure failure) {
	if (!isInitialized) return Answer(failure, NotInitialized);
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

// Calls a native getter; on an exception, logs it and returns an empty value.
template<class T>
T GoogleSignInAndroidBridge::Ask(T (ISignIn::*question)() const, const char* problem) const {
	try {
		return (*signIn.*question)();
	} catch (const std::exception& exception) {
		logger->LogError(std::string(problem) + exception.what());
		return T();
	}
}

bool GoogleSignInAndroidBridge::IsSignedIn() const {
	return isInitialized && Ask(&ISignIn::isSignedIn, "Failed to check sign-in status: ");
}

std::string GoogleSignInAndroidBridge::GetGoogleId() const {
	return isInitialized ? Ask(&ISignIn::userId, "Failed to get Google ID: ") : std::string();
}

std::string GoogleSignInAndroidBridge::GetIdToken() const {
	return isInitialized ? Ask(&ISignIn::idToken, "Failed to get ID token: ") : std::string();
}

std::string GoogleSignInAndroidBridge::GetAccessToken() const {
	return isInitialized ? Ask(&ISignIn::accessToken, "Failed to get access token: ") : std::string();
}

bool GoogleSignInAndroidBridge::IsAvailable() const {
	return !isInitialized || Ask(&ISignIn::isAvailable, "Failed to check availability: ");
}

} // namespace velmora

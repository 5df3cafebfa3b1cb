/*
 * Answers Facebook calls from the values in its public fields. Callbacks are posted to the main
 * thread and not called in place.
 */
#include "velmora/platform/account/facebook/DesktopFacebookSdk.h"

#include "velmora/engine/tasks/MainThread.h"

namespace velmora {

std::shared_ptr<IFacebookSdk> IFacebookSdk::MakeDefault() { return std::make_shared<DesktopFacebookSdk>(); }

// The second callback is dropped, so the engine is never reported as hidden.
void DesktopFacebookSdk::Init(std::function<void()> onInitComplete, std::function<void(bool isGameShown)>) {
	++initializations;
	isInitialized_ = true;
	if (onInitComplete) MainThread::Post(std::move(onInitComplete));
}

std::optional<FacebookProfile> DesktopFacebookSdk::GetMobileCurrentProfile() const {
	return isLoggedIn() ? std::optional(profile) : std::nullopt;
}

std::optional<FacebookSdk::AuthenticationToken> DesktopFacebookSdk::GetMobileCurrentAuthenticationToken() const {
	return isLoggedIn() ? answer.authenticationToken : std::nullopt;
}

void DesktopFacebookSdk::LoginWithTrackingPreference(
	FacebookSdk::LoginTracking, std::vector<std::string> permissions, FacebookSdk::LoginDelegate callback) {
	LogInWithReadPermissions(std::move(permissions), std::move(callback));
}

void DesktopFacebookSdk::LogInWithReadPermissions(
	std::vector<std::string> permissions, FacebookSdk::LoginDelegate callback) {
	requestedPermissions = std::move(permissions);
	// A failed or cancelled answer leaves an earlier token in place, so the user stays signed in.
	if (answer.error.empty() && !answer.cancelled) accessToken = answer.accessToken;
	// The answer is copied, so changing the field afterwards does not affect a posted login. The
	// pointer is valid only during the callback.
	if (callback) MainThread::Post([callback = std::move(callback), result = answer] { callback(&result); });
}

} // namespace velmora

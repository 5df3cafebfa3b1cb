/*
 * Keeps the user of the Facebook session in playerInfo and answers logins from it. The constructor
 * starts the SDK, and the initialization callback then reports the app's activation, picks up an
 * existing session and begins to follow the tracking choice. Login reuses a session if there is
 * one and otherwise asks the SDK, whose result passes through TakeLoginResult. Whether somebody is
 * signed in is asked of the SDK wrapper each time, so playerInfo may outlive the session.
 */
#include "velmora/platform/account/providers/FacebookProvider.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/account/ProviderType.h"
#include "velmora/platform/account/facebook/IFacebook.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/device/ITrackingTransparency.h"

#include <algorithm>

namespace velmora {

namespace {

constexpr const char* PublicProfilePermission = "public_profile";

// Makes sure that public_profile is requested. No list gives the three defaults, an empty list
// gives just public_profile, and {"email"} becomes {"email", "public_profile"}.
std::vector<std::string> Completed(std::optional<std::vector<std::string>> given) {
	if (!given) return {PublicProfilePermission, "email", "user_friends"};
	std::vector<std::string> permissions = std::move(*given);
	if (std::ranges::find(permissions, PublicProfilePermission) == permissions.end())
		permissions.push_back(PublicProfilePermission);
	return permissions;
}

} // namespace

FacebookProvider::FacebookProvider(const std::shared_ptr<IPlatformLogger>& logger,
	std::shared_ptr<ITrackingTransparency> trackingTransparency, std::shared_ptr<IFacebookInternal> facebookManager,
	std::optional<std::vector<std::string>> permissions, std::function<void()> customInitializationCallback)
	: logger(logger->WithPrefix("[Facebook]")),
	  trackingTransparency(std::move(trackingTransparency)),
	  facebookManager(std::move(facebookManager)),
	  permissions(Completed(std::move(permissions))) {
	// The members are reached through this->, because the parameters of the same names hide them
	// and some have been moved from.
	this->logger->LogDebug("Initialize Facebook SDK");
	// Another service may have initialized the SDK already; the user is then known before the
	// callback below runs.
	if (this->facebookManager->isInitialized()) UpdateLoginStatus();
	this->facebookManager->Init(
		WhileAlive(this, [this, callback = std::move(customInitializationCallback)] { OnInitialized(callback); }));
}

void FacebookProvider::OnInitialized(const std::function<void()>& customInitializationCallback) {
	logger->LogDebug("Init callback called");
	facebookManager->ActivateApp();
	UpdateLoginStatus();
	// Bound only after initialization, since the handler passes the choice to the SDK. Any status
	// other than Granted turns advertiser tracking off.
	disposables.Add(trackingTransparency->onStatusResolved().Bind(this, [this](TrackingTransparencyStatus status) {
		if (facebookManager->isInitialized())
			facebookManager->SetAdvertiserTrackingEnabled(status == TrackingTransparencyStatus::Granted);
	}));
	// Runs last, so that it finds the app activated and the login status updated.
	if (customInitializationCallback) customInitializationCallback();
}

// Needs both a token and a signed-in state. When it returns false, playerInfo keeps its former
// value, so callers must go by the result and not by playerInfo.
bool FacebookProvider::UpdateLoginStatus() {
	logger->LogDebug("Updating login status");
	const std::optional<FacebookAccessToken> token = facebookManager->GetCurrentAccessToken();
	if (!token || !facebookManager->isLoggedIn()) return false;
	playerInfo = {token->userId, token->tokenString};
	return true;
}

void FacebookProvider::Login(Success success, Failure failure) {
	// An existing session answers at once, without a new request to the SDK.
	if (UpdateLoginStatus()) return Answer(success, *playerInfo);
	isWaitingLoginResponse = true;
	facebookManager->LogInWithReadPermissions(permissions,
		WhileAlive(this,
			[this, success, failure](const FacebookLoginResult* result) { OnLoginResult(result, success, failure); }));
}

void FacebookProvider::OnLoginResult(
	const FacebookLoginResult* result, const Success& success, const Failure& failure) {
	// Cleared before either answer, so that a callback that asks sees no login pending.
	isWaitingLoginResponse = false;
	const std::string problem = TakeLoginResult(result);
	// An empty text guarantees that playerInfo was set, which the dereference below relies on.
	if (problem.empty())
		Answer(success, *playerInfo);
	else
		Answer(failure, problem);
}

// The order of the checks decides the message: a result with both an error and the cancelled flag
// reports the error. playerInfo changes only after the last check, so a failed login leaves the
// former user in place.
std::string FacebookProvider::TakeLoginResult(const FacebookLoginResult* result) {
	const auto fail = [this](const std::string& details, const std::string& problem) {
		logger->LogError("FacebookProvider: Failed to login on Facebook" + details);
		return problem;
	};
	if (!result) return fail(". Error message: ILoginResult was null.", "ILoginResult was null");
	if (!result->error.empty()) return fail(". Error message: " + result->error, result->error);
	// An empty rawResult counts as cancelled too, and is logged for debugging rather than as an
	// error.
	if (result->cancelled || result->rawResult.empty()) {
		logger->LogDebug("FacebookProvider: Login process was cancelled");
		return "Login process was cancelled";
	}
	// Without a token in the result, the SDK's current one is used. If that is missing as well,
	// the empty record fails the next check with "Token was null".
	const FacebookAccessToken token = result->accessToken
		? *result->accessToken
		: facebookManager->GetCurrentAccessToken().value_or(FacebookAccessToken());
	if (IsBlank(token.tokenString)) return fail(", token was null.", "Token was null");
	if (IsBlank(token.userId)) return fail(", UserID was null.", "UserID was null");
	if (!facebookManager->isLoggedIn()) return fail(", nobody is signed in any more.", "User is not logged in");
	logger->LogDebug("FacebookProvider: Successfully logged in to Facebook");
	playerInfo = {token.userId, token.tokenString};
	return {};
}

bool FacebookProvider::Logout() {
	// Ends the session in the SDK but leaves playerInfo alone; IsLogged follows the SDK.
	facebookManager->LogOut();
	return true;
}

bool FacebookProvider::IsLogged() const { return facebookManager->isLoggedIn(); }
bool FacebookProvider::IsEnabled() const { return facebookManager->isAvailable(); }

std::string FacebookProvider::GetProviderName() const {
	return ProviderTypes::ToCanonicalString(ProviderType::Facebook);
}

} // namespace velmora

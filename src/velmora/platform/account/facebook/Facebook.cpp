/*
 * Wraps the Facebook SDK behind the platform's own types, with FacebookTypeConverter translating
 * tokens and login callbacks. Init may be called repeatedly, but the SDK is started once; the
 * callbacks of the callers are collected here and served from that one start.
 */
#include "velmora/platform/account/facebook/Facebook.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/platform/account/facebook/FacebookTypeConverter.h"
#include "velmora/platform/account/facebook/IFacebookSdk.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

Facebook::Facebook(const std::shared_ptr<IPlatformLogger>& logger)
	: logger(logger->WithPrefix("[UA.Facebook]")), sdk(IFacebookSdk::CurrentShared()) {}

void Facebook::Init(std::function<void()> onInitComplete, std::function<void(bool isGameShown)> onHideEngine) {
	// Kept even after initialization, since the SDK got its single hide callback at the first Init
	// and OnEngineHidden passes it on to this list.
	if (onHideEngine) engineHidden.push_back(std::move(onHideEngine));
	if (state == InitState::InitFinished) {
		if (onInitComplete) onInitComplete();
		return;
	}
	if (onInitComplete) initCompleted.push_back(std::move(onInitComplete));
	// A call during initialization only waits in the list.
	if (state == InitState::InitCalled) return;
	// Set before the SDK is called. If the SDK finished at once, a later assignment would turn
	// InitFinished back into InitCalled.
	state = InitState::InitCalled;
	sdk->Init(WhileAlive(this, [this] { OnInitCompleted(); }),
		WhileAlive(this, [this](bool isGameShown) { OnEngineHidden(isGameShown); }));
}

void Facebook::OnInitCompleted() {
	state = InitState::InitFinished;
	// The list is taken out first, so each callback runs once. One that calls Init again is
	// answered directly, because the state is already InitFinished.
	for (const auto& callback : std::exchange(initCompleted, {})) callback();
}

void Facebook::OnEngineHidden(bool isGameShown) const {
	// Runs over a copy, as a callback may add another through Init. The list itself stays for the
	// next change.
	for (const auto& callback : std::vector(engineHidden)) callback(isGameShown);
}

bool Facebook::isAvailable() const { return sdk->isAvailable(); }
bool Facebook::isLoggedIn() const { return sdk->isLoggedIn(); }
// Asks the SDK and not `state`. The two can differ for a moment, between the SDK's start and its
// callback.
bool Facebook::isInitialized() const { return sdk->isInitialized(); }

FacebookSettings Facebook::GetFacebookSettings() const {
	FacebookSettings settings = sdk->GetFacebookSettings();
	// An invalid id is handed out as an empty one.
	if (!settings.isValidAppId) settings.appId.clear();
	return settings;
}

std::optional<FacebookProfile> Facebook::GetMobileCurrentProfile() const { return sdk->GetMobileCurrentProfile(); }

std::optional<FacebookAuthenticationToken> Facebook::GetMobileCurrentAuthenticationToken() const {
	return FacebookTypeConverter::ToAuthenticationToken(sdk->GetMobileCurrentAuthenticationToken());
}

std::optional<FacebookAccessToken> Facebook::GetCurrentAccessToken() const {
	return FacebookTypeConverter::ToAccessToken(sdk->GetCurrentAccessToken());
}

void Facebook::ActivateApp() { sdk->ActivateApp(); }
void Facebook::SetAdvertiserTrackingEnabled(bool isEnabled) { sdk->SetAdvertiserTrackingEnabled(isEnabled); }

void Facebook::LoginWithTrackingPreference(
	FacebookLoginTracking tracking, std::vector<std::string> permissions, FacebookDelegateWrapper callback) {
	sdk->LoginWithTrackingPreference(FacebookTypeConverter::ToFacebookLoginTracking(tracking), std::move(permissions),
		FacebookTypeConverter::ToFacebookLoginDelegate(std::move(callback)));
}

void Facebook::LogInWithReadPermissions(std::vector<std::string> permissions, FacebookDelegateWrapper callback) {
	sdk->LogInWithReadPermissions(
		std::move(permissions), FacebookTypeConverter::ToFacebookLoginDelegate(std::move(callback)));
}

void Facebook::LogOut() { sdk->LogOut(); }

} // namespace velmora

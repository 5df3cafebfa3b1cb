#pragma once

#include "velmora/engine/injection/ProcessWide.h"
#include "velmora/platform/account/facebook/FacebookSdkRecords.h"
#include "velmora/platform/account/facebook/IFacebook.h"

namespace velmora {

// The native Facebook SDK. Callbacks run on the main thread, never inside the call.
class IFacebookSdk : public ProcessWide<IFacebookSdk> {
public:
	virtual ~IFacebookSdk() = default;
	// On desktops a DesktopFacebookSdk, where signing in fails unless a test sets a user.
	static std::shared_ptr<IFacebookSdk> MakeDefault();

	// Whether the player can sign in on this device.
	virtual bool isAvailable() const = 0;
	virtual void Init(std::function<void()> onInitComplete, std::function<void(bool isGameShown)> onHideEngine) = 0;
	virtual bool isLoggedIn() const = 0;
	virtual bool isInitialized() const = 0;
	virtual FacebookSettings GetFacebookSettings() const = 0;
	virtual std::optional<FacebookProfile> GetMobileCurrentProfile() const = 0;
	virtual std::optional<FacebookSdk::AuthenticationToken> GetMobileCurrentAuthenticationToken() const = 0;
	virtual std::optional<FacebookSdk::AccessToken> GetCurrentAccessToken() const = 0;
	virtual void ActivateApp() = 0;
	virtual void SetAdvertiserTrackingEnabled(bool isEnabled) = 0;
	virtual void LoginWithTrackingPreference(FacebookSdk::LoginTracking tracking, std::vector<std::string> permissions,
		FacebookSdk::LoginDelegate callback) = 0;
	virtual void LogInWithReadPermissions(
		std::vector<std::string> permissions, FacebookSdk::LoginDelegate callback) = 0;
	virtual void LogOut() = 0;
};

} // namespace velmora

#pragma once

#include "velmora/platform/account/facebook/FacebookRecords.h"

#include <memory>

namespace velmora {

// Access to the Facebook SDK. It is initialized once, however many services call Init.
class IFacebook {
public:
	virtual ~IFacebook() = default;
	// onInitComplete is called when the SDK is ready. onHideEngine is called with false when a Facebook screen covers
	// the game, and with true when it closes.
	virtual void Init(
		std::function<void()> onInitComplete = {}, std::function<void(bool isGameShown)> onHideEngine = {}) = 0;
};

struct FacebookSettings {
	bool isValidAppId = false;
	std::string appId; // empty unless valid
};

// The SDK functions that only the platform's own services use.
class IFacebookInternal : public IFacebook {
public:
	virtual bool isAvailable() const = 0;
	virtual bool isLoggedIn() const = 0;
	virtual bool isInitialized() const = 0;
	virtual FacebookSettings GetFacebookSettings() const = 0;
	virtual std::optional<FacebookProfile> GetMobileCurrentProfile() const = 0;
	virtual std::optional<FacebookAuthenticationToken> GetMobileCurrentAuthenticationToken() const = 0;
	virtual std::optional<FacebookAccessToken> GetCurrentAccessToken() const = 0;
	virtual void ActivateApp() = 0;
	virtual void SetAdvertiserTrackingEnabled(bool isEnabled) = 0;
	virtual void LoginWithTrackingPreference(
		FacebookLoginTracking tracking, std::vector<std::string> permissions, FacebookDelegateWrapper callback) = 0;
	virtual void LogInWithReadPermissions(std::vector<std::string> permissions, FacebookDelegateWrapper callback) = 0;
	virtual void LogOut() = 0;
};

} // namespace velmora

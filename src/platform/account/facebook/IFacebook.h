#pragma once

#include "platform/account/facebook/FacebookRecords.h"

#include <memory>

namespace Velmora {

// The network's library, set up once however many services of the platform ask for it.
class IFacebook {
public:
	virtual ~IFacebook() = default;
	// The first function is called once the library is ready; the other whenever the network's own screens cover the
	// game (false) or leave it (true).
	virtual void Init(
		std::function<void()> onInitComplete = {}, std::function<void(bool isGameShown)> onHideEngine = {}) = 0;
};

struct FacebookSettings {
	bool isValidAppId = false;
	std::string appId; // empty unless valid
};

class IFacebookInternal : public IFacebook {
public:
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

} // namespace Velmora

/*
 * Holds the state of a simulated Facebook SDK in public fields: some are set to steer the answers,
 * others record what was called. A login delivers `answer` and, if that is a success, copies its
 * token to accessToken, which alone decides whether someone is signed in.
 */
#pragma once

#include "velmora/platform/account/facebook/IFacebookSdk.h"

namespace velmora {

// The desktop stand-in for the Facebook SDK. It records calls, and tests set the user who signs in.
class DesktopFacebookSdk : public IFacebookSdk {
public:
	// Logins fail until the error is cleared.
	DesktopFacebookSdk() { answer.error = "Facebook is unavailable on this device"; }

	bool available = false;
	FacebookSdk::LoginResult answer;
	FacebookSettings settings;
	FacebookProfile profile;
	std::optional<FacebookSdk::AccessToken> accessToken; // set while signed in
	int initializations = 0;
	int activations = 0;
	// Empty until the setter is called, which tells "never set" from "set to false".
	std::optional<bool> isTrackingEnabled;
	// Replaced by each login, so it shows the last request only.
	std::vector<std::string> requestedPermissions;

	void Init(std::function<void()> onInitComplete, std::function<void(bool isGameShown)> onHideEngine) override;
	bool isAvailable() const override { return available; }
	bool isLoggedIn() const override { return accessToken.has_value(); }
	bool isInitialized() const override { return isInitialized_; }
	FacebookSettings GetFacebookSettings() const override { return settings; }
	std::optional<FacebookProfile> GetMobileCurrentProfile() const override;
	std::optional<FacebookSdk::AuthenticationToken> GetMobileCurrentAuthenticationToken() const override;
	std::optional<FacebookSdk::AccessToken> GetCurrentAccessToken() const override { return accessToken; }
	void ActivateApp() override { ++activations; }
	void SetAdvertiserTrackingEnabled(bool isEnabled) override { isTrackingEnabled = isEnabled; }
	void LoginWithTrackingPreference(FacebookSdk::LoginTracking tracking, std::vector<std::string> permissions,
		FacebookSdk::LoginDelegate callback) override;
	void LogInWithReadPermissions(std::vector<std::string> permissions, FacebookSdk::LoginDelegate callback) override;
	// Leaves `answer` alone, so the next login gives the same result again.
	void LogOut() override { accessToken.reset(); }

private:
	// Set within Init, before the posted callback runs.
	bool isInitialized_ = false;
};

} // namespace velmora

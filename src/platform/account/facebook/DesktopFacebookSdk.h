/*
 * Answers the Facebook interface from plain public fields instead of the network. The getters
 * defined here hand out what the fields hold, and the calls that change something leave a count or
 * a flag behind for a test to read. Whether somebody is signed in follows from the access token
 * alone, so setting or clearing that one field switches the state.
 */
#pragma once

#include "platform/account/facebook/IFacebookSdk.h"

namespace Velmora {

// Remembers what it was asked to do. A test sets who signs in.
class DesktopFacebookSdk : public IFacebookSdk {
public:
	// The prepared answer carries an error from the start, which stays until somebody overwrites
	// it.
	DesktopFacebookSdk() { answer.error = "Facebook is unavailable on this device"; }

	FacebookLoginResult answer;
	FacebookSettings settings;
	FacebookProfile profile;
	std::optional<FacebookAccessToken> accessToken; // somebody is signed in
	int initializations = 0;
	int activations = 0;
	// Empty until tracking is set, which keeps "never told" apart from "told false".
	std::optional<bool> isTrackingEnabled;
	std::vector<std::string> requestedPermissions;

	void Init(std::function<void()> onInitComplete, std::function<void(bool isGameShown)> onHideEngine) override;
	bool isLoggedIn() const override { return accessToken.has_value(); }
	bool isInitialized() const override { return isInitialized_; }
	FacebookSettings GetFacebookSettings() const override { return settings; }
	std::optional<FacebookProfile> GetMobileCurrentProfile() const override;
	std::optional<FacebookAuthenticationToken> GetMobileCurrentAuthenticationToken() const override;
	std::optional<FacebookAccessToken> GetCurrentAccessToken() const override { return accessToken; }
	void ActivateApp() override { ++activations; }
	void SetAdvertiserTrackingEnabled(bool isEnabled) override { isTrackingEnabled = isEnabled; }
	void LoginWithTrackingPreference(FacebookLoginTracking tracking, std::vector<std::string> permissions,
		FacebookDelegateWrapper callback) override;
	void LogInWithReadPermissions(std::vector<std::string> permissions, FacebookDelegateWrapper callback) override;
	// Only the token goes; the profile, the prepared answer and the counts stay.
	void LogOut() override { accessToken.reset(); }

private:
	bool isInitialized_ = false;
};

} // namespace Velmora

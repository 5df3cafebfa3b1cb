/*
 * Puts one object between the platform's services and IFacebookSdk, so that they share a single
 * start of the SDK. Init takes a pair of callbacks, the two lists have room for those of several
 * callers, and state tells how far the start has come. The calls use the platform's own records
 * for tokens, login tracking and login results, while the SDK uses its own types, a gap that
 * FacebookTypeConverter bridges.
 */
#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/account/facebook/IFacebook.h"

namespace velmora {

class IFacebookSdk;
class IPlatformLogger;

// Initializes the Facebook SDK once, even when several services ask for it, and forwards all other calls to it.
class Facebook : public Owned, public IFacebookInternal {
public:
	explicit Facebook(const std::shared_ptr<IPlatformLogger>& logger);

	void Init(
		std::function<void()> onInitComplete = {}, std::function<void(bool isGameShown)> onHideEngine = {}) override;
	bool isAvailable() const override;
	bool isLoggedIn() const override;
	bool isInitialized() const override;
	FacebookSettings GetFacebookSettings() const override;
	std::optional<FacebookProfile> GetMobileCurrentProfile() const override;
	std::optional<FacebookAuthenticationToken> GetMobileCurrentAuthenticationToken() const override;
	std::optional<FacebookAccessToken> GetCurrentAccessToken() const override;
	void ActivateApp() override;
	void SetAdvertiserTrackingEnabled(bool isEnabled) override;
	void LoginWithTrackingPreference(FacebookLoginTracking tracking, std::vector<std::string> permissions,
		FacebookDelegateWrapper callback) override;
	void LogInWithReadPermissions(std::vector<std::string> permissions, FacebookDelegateWrapper callback) override;
	void LogOut() override;

private:
	// InitCalled is a state of its own because the SDK reports completion through a later
	// callback, so another Init can arrive in between.
	enum class InitState : unsigned char { Uninitialized, InitCalled, InitFinished };

	void OnInitCompleted();
	void OnEngineHidden(bool isGameShown) const;

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IFacebookSdk> sdk;
	// Value-initialized to 0, which means Uninitialized as long as that enumerator stays first.
	InitState state{};
	std::vector<std::function<void()>> initCompleted;
	std::vector<std::function<void(bool isGameShown)>> engineHidden;
};

} // namespace velmora

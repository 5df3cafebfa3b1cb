#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/account/ILoginProvider.h"
#include "velmora/platform/account/facebook/FacebookRecords.h"

namespace velmora {

class IFacebookInternal;
class IPlatformLogger;
class ITrackingTransparency;

// Signs in with Facebook, asking for read permissions only. It initializes the Facebook SDK and passes on whether the
// player may be tracked.
class FacebookProvider : public Owned, public ILoginProvider {
public:
	FacebookProvider(const std::shared_ptr<IPlatformLogger>& logger,
		std::shared_ptr<ITrackingTransparency> trackingTransparency, std::shared_ptr<IFacebookInternal> facebookManager,
		std::optional<std::vector<std::string>> permissions = {},
		std::function<void()> customInitializationCallback = {});

	void Login(Success success, Failure failure) override;
	// GetUserId keeps returning the last user.
	bool Logout() override;
	bool IsLogged() const override;
	bool IsWaitingLoginResponse() const override { return isWaitingLoginResponse; }
	bool IsEnabled() const override;
	std::string GetUserId() const override { return playerInfo ? playerInfo->id : std::string(); }
	std::string GetUserToken() const override { return playerInfo ? playerInfo->token : std::string(); }
	std::string GetProviderName() const override;

private:
	void OnInitialized(const std::function<void()>& customInitializationCallback);
	bool UpdateLoginStatus();
	void OnLoginResult(const FacebookLoginResult* result, const Success& success, const Failure& failure);
	// Stores the signed-in user and returns an empty text, or returns an error message.
	std::string TakeLoginResult(const FacebookLoginResult* result);

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<ITrackingTransparency> trackingTransparency;
	const std::shared_ptr<IFacebookInternal> facebookManager;
	std::vector<std::string> permissions;
	std::optional<PlayerInfoFromProvider> playerInfo;
	bool isWaitingLoginResponse = false;
	Disposables disposables;
};

} // namespace velmora

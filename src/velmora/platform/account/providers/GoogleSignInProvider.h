#pragma once

#include "velmora/base/Owned.h"
#include "velmora/platform/account/providers/IGoogleSignInNativeBridge.h"

namespace velmora {

class IPlatformLogger;

// Signs in with a Google account. Allows one attempt at a time.
class GoogleSignInProvider : public Owned, public ILoginProvider {
public:
	// Without a bridge, the device's own is created.
	explicit GoogleSignInProvider(
		const std::shared_ptr<IPlatformLogger>& logger, std::shared_ptr<IGoogleSignInNativeBridge> bridge = nullptr);

	void Login(Success success, Failure failure) override;
	// Starts an asynchronous sign-out.
	bool Logout() override;
	bool IsLogged() const override { return IsEnabled() && nativeBridge->IsSignedIn() && playerInfo; }
	bool IsWaitingLoginResponse() const override { return isWaitingLoginResponse; }
	bool IsEnabled() const override { return isInitialized && nativeBridge->IsAvailable(); }
	std::string GetUserId() const override { return playerInfo ? playerInfo->id : std::string(); }
	std::string GetUserToken() const override { return playerInfo ? playerInfo->token : std::string(); }
	std::string GetProviderName() const override;

private:
	void InitializeBridge();

	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IGoogleSignInNativeBridge> nativeBridge;
	std::optional<PlayerInfoFromProvider> playerInfo;
	bool isWaitingLoginResponse = false;
	bool isInitialized = false;
};

} // namespace velmora

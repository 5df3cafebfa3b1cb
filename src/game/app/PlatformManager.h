#pragma once

#include <memory>

class PlatformAuthenticationHandler;

namespace Velmora {
class IVelmoraPlatform;
struct NotificationCenterOptions;
struct PlatformAuthenticationResult;
} // namespace Velmora

// Creates the platform SDK with the services that the game needs. The sign-in continues in the background; its result
// goes to the handler.
class PlatformManager {
public:
	static std::shared_ptr<Velmora::IVelmoraPlatform> Build(std::shared_ptr<PlatformAuthenticationHandler> handler);
	static Velmora::NotificationCenterOptions NotificationOptions();

private:
	static void HandleAuthentication(const std::shared_ptr<PlatformAuthenticationHandler>& handler,
		const std::shared_ptr<Velmora::IVelmoraPlatform>& platform,
		const Velmora::PlatformAuthenticationResult& result);
};

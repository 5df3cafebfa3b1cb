#pragma once

#include <memory>

namespace velmora {
class IVelmoraPlatform;
struct NotificationCenterOptions;
struct PlatformAuthenticationResult;
} // namespace velmora

namespace critters {

class PlatformAuthenticationHandler;

// Creates the platform SDK with the services that the game needs. The sign-in continues in the background; its result
// goes to the handler.
class PlatformManager {
public:
	static std::shared_ptr<IVelmoraPlatform> Build(std::shared_ptr<PlatformAuthenticationHandler> handler);
	static NotificationCenterOptions NotificationOptions();

private:
	static void HandleAuthentication(const std::shared_ptr<PlatformAuthenticationHandler>& handler,
		const std::shared_ptr<IVelmoraPlatform>& platform, const PlatformAuthenticationResult& result);
};

} // namespace critters

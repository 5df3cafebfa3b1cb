#pragma once

#include <memory>

class PlatformAuthenticationHandler;

namespace Velmora {
class IVelmoraPlatform;
struct NotificationCenterOptions;
struct PlatformAuthenticationResult;
} // namespace Velmora

// Builds the maker's platform with what this game asks of it. The player is signed in meanwhile; the handler learns how
// that went.
class PlatformManager {
public:
	static std::shared_ptr<Velmora::IVelmoraPlatform> Build(std::shared_ptr<PlatformAuthenticationHandler> handler);
	static Velmora::NotificationCenterOptions NotificationOptions();

private:
	static void HandleAuthentication(const std::shared_ptr<PlatformAuthenticationHandler>& handler,
		const std::shared_ptr<Velmora::IVelmoraPlatform>& platform,
		const Velmora::PlatformAuthenticationResult& result);
};

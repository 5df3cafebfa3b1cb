#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/account/IPlatformAccountManager.h"

namespace velmora {

class IVelmoraPlatform;

using AuthenticationResultHandler =
	std::function<void(const std::shared_ptr<IVelmoraPlatform>& platform, const PlatformAuthenticationResult& result)>;

// Calls the host's handlers after every authentication attempt, successful or not, in the order in which they were
// added. Services follow the account manager's own events.
class AuthenticationResults : public Owned, public IDisposable {
public:
	void Add(AuthenticationResultHandler handler) { handlers.push_back(std::move(handler)); }
	void Listen(IPlatformAccountManagerInternal& accountManager, std::weak_ptr<IVelmoraPlatform> platform);
	void Dispose() override { disposables.Dispose(); }

private:
	void Tell(const PlatformAuthenticationResult& result);

	std::vector<AuthenticationResultHandler> handlers;
	std::weak_ptr<IVelmoraPlatform> platform;
	Disposables disposables;
};

} // namespace velmora

#include "velmora/platform/builder/TimeLimit.h"

#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/builder/VelmoraPlatform.h"

namespace velmora {

std::exception_ptr NoResponseWithin(double seconds) {
	std::string reason = Format("No response within {0} seconds", seconds);
	const VelmoraPlatform* platform = VelmoraPlatform::current();
	const auto account = platform ? std::dynamic_pointer_cast<IPlatformAccountManagerInternal>(platform->account)
								  : nullptr;
	if (account && account->authenticationStatus() != AuthenticationStatus::Authenticated) {
		const std::string& cause = account->onFailedToAuthenticate().value().message;
		reason += ", since the player is not signed in" + (cause.empty() ? "" : ": " + cause);
	}
	return std::make_exception_ptr(TimeoutException(reason));
}

} // namespace velmora

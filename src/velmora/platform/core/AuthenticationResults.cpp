#include "velmora/platform/core/AuthenticationResults.h"

#include "velmora/engine/Log.h"
#include "velmora/platform/core/IVelmoraPlatform.h"
#include "velmora/platform/device/IPlatformIdentification.h"

namespace velmora {

void AuthenticationResults::Listen(
	IPlatformAccountManagerInternal& accountManager, std::weak_ptr<IVelmoraPlatform> platform) {
	this->platform = std::move(platform);
	disposables.Add(accountManager.onAuthenticated().Bind(this, [this, &accountManager] {
		if (const auto present = this->platform.lock())
			Tell({present->identification->player(), {}, accountManager.isNewAccount()});
	}));
	disposables.Add(accountManager.onFailedToAuthenticate().Bind(
		this, [this](const PlatformAccountError& error) { Tell({nullptr, error}); }));
}

void AuthenticationResults::Tell(const PlatformAuthenticationResult& result) {
	const auto present = platform.lock();
	if (!present) return;
	// A fault of one handler, such as the game's, does not keep the others' services from starting.
	for (const AuthenticationResultHandler& handler : std::vector(handlers))
		Log::Guard("an authentication result handler", [&] { handler(present, result); });
}

} // namespace velmora

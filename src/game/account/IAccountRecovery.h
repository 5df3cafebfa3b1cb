#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/account/ProviderType.h"

namespace critters {

ENUM(AccountConnectionResult, Undefined, AccountAlreadyLinked, AccountLinked, AccountRecovered, Error);

// Links the player's account to an external sign-in provider, so that the progress can be recovered on another device.
class IAccountRecovery {
public:
	using ProviderType = ProviderType;

	virtual ~IAccountRecovery() = default;
	// The providers that are enabled in the settings and available on this device.
	virtual std::vector<ProviderType> GetProviders() const = 0;
	virtual bool IsConnectedToProvider(ProviderType providerType) const = 0;
	// AccountRecovered means that the platform has switched to the account that is linked to the provider. The game
	// must restart.
	virtual Task<AccountConnectionResult> ConnectToProvider(
		ProviderType providerType, CancellationToken cancellation) = 0;
	// Completes when all providers have answered, even with an error.
	virtual Task<> DisconnectAllProviders(CancellationToken cancellation) = 0;
};

} // namespace critters

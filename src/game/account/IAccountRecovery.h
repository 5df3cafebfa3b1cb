#pragma once

#include "engine/tasks/Task.h"
#include "platform/account/ProviderType.h"

ENUM(AccountConnectionResult, Undefined, AccountAlreadyLinked, AccountLinked, AccountRecovered, Error);

// Ties the player's account to an outside sign-in, so that the progress can be brought back on another device.
class IAccountRecovery {
public:
	using ProviderType = Velmora::ProviderType;

	virtual ~IAccountRecovery() = default;
	// Those that the settings offer.
	virtual std::vector<ProviderType> GetProviders() const = 0;
	virtual bool IsConnectedToProvider(ProviderType providerType) const = 0;
	// AccountRecovered means that the platform switched to the account which held the provider: the game must restart.
	virtual Task<AccountConnectionResult> ConnectToProvider(
		ProviderType providerType, CancellationToken cancellation) = 0;
	// Ends when every provider has answered, also with an error.
	virtual Task<> DisconnectAllProviders(CancellationToken cancellation) = 0;
};

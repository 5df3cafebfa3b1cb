#pragma once

#include "game/account/IAccountRecovery.h"

class IRemoteConfig;

namespace Velmora {
class IPlatformAccountManager;
struct AccountAssociationError;
} // namespace Velmora

// Links by first trying to recover: when the provider's identity belongs to another account of the platform, that
// account is taken over. An identity that is held elsewhere and cannot be recovered is tried once more without any
// links.
class AccountRecoveryManager : public Owned, public IAccountRecovery {
public:
	AccountRecoveryManager(
		std::shared_ptr<Velmora::IPlatformAccountManager> accountManager, std::shared_ptr<IRemoteConfig> remoteConfig)
		: accountManager(std::move(accountManager)), remoteConfig(std::move(remoteConfig)) {}

	std::vector<ProviderType> GetProviders() const override;
	bool IsConnectedToProvider(ProviderType providerType) const override;
	Task<AccountConnectionResult> ConnectToProvider(ProviderType providerType, CancellationToken cancellation) override;
	Task<> DisconnectAllProviders(CancellationToken cancellation) override;

private:
	Task<AccountConnectionResult> Connect(ProviderType providerType, bool mayRetry, CancellationToken cancellation);
	Task<bool> TryRecoveringAccount(ProviderType providerType, CancellationToken cancellation);
	// Without a value when the account is linked.
	Task<std::optional<Velmora::AccountAssociationError>> Associate(
		ProviderType providerType, CancellationToken cancellation);

	const std::shared_ptr<Velmora::IPlatformAccountManager> accountManager;
	const std::shared_ptr<IRemoteConfig> remoteConfig;
};

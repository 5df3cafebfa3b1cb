#pragma once

#include "game/account/IAccountRecovery.h"

namespace velmora {
class IPlatformAccountManager;
struct AccountAssociationError;
} // namespace velmora

namespace critters {

class IRemoteConfig;

// Links the account to a sign-in provider. First it tries to recover: if the provider's identity already belongs to
// another account of the platform, the game switches to that account. If the identity is in use but cannot be
// recovered, it retries once after removing all links.
class AccountRecoveryManager : public Owned, public IAccountRecovery {
public:
	AccountRecoveryManager(
		std::shared_ptr<IPlatformAccountManager> accountManager, std::shared_ptr<IRemoteConfig> remoteConfig)
		: accountManager(std::move(accountManager)), remoteConfig(std::move(remoteConfig)) {}

	std::vector<ProviderType> GetProviders() const override;
	bool IsConnectedToProvider(ProviderType providerType) const override;
	Task<AccountConnectionResult> ConnectToProvider(ProviderType providerType, CancellationToken cancellation) override;
	Task<> DisconnectAllProviders(CancellationToken cancellation) override;

private:
	Task<AccountConnectionResult> Connect(ProviderType providerType, bool mayRetry, CancellationToken cancellation);
	Task<bool> TryRecoveringAccount(ProviderType providerType, CancellationToken cancellation);
	// Returns no value if the account is linked.
	Task<std::optional<AccountAssociationError>> Associate(ProviderType providerType, CancellationToken cancellation);

	const std::shared_ptr<IPlatformAccountManager> accountManager;
	const std::shared_ptr<IRemoteConfig> remoteConfig;
};

} // namespace critters

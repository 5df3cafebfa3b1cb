#pragma once

#include "base/Owned.h"
#include "game/requests/BackendBroker.h"
#include "game/wallet/IWalletClient.h"

// Refills charms and dungeon keys in the save. It asks for no write: what is lost with the process falls due again.
class OfflineWalletClient : public Owned, public IWalletClient {
public:
	explicit OfflineWalletClient(BackendBroker& broker) : broker(broker) {}

	void ClaimFreeCurrencies() override { broker.ClaimFreeCurrencies(); }

private:
	BackendBroker& broker;
};

#pragma once

#include "game/requests/BackendBroker.h"
#include "game/wallet/IWalletClient.h"
#include "velmora/base/Owned.h"

namespace critters {

// Refills charms and dungeon tickets in the save. It does not force a save: units that are lost are due again after the
// restart.
class OfflineWalletClient : public Owned, public IWalletClient {
public:
	explicit OfflineWalletClient(BackendBroker& broker) : broker(broker) {}

	void ClaimFreeCurrencies() override { broker.ClaimFreeCurrencies(); }

private:
	BackendBroker& broker;
};

} // namespace critters

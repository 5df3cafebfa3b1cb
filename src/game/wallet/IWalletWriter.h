#pragma once

#include "game/wallet/IWallet.h"
#include "game/wallet/IWalletReader.h"

namespace critters {

class InventoryStorage;

// Changes the wallet that the screens show. Only game start sets it directly; everything else uses the client's broker.
class IWalletWriter : public IWalletReader, public IWallet {
public:
	// Item types that are missing in the storage keep their amounts.
	virtual void SetCache(const InventoryStorage& inventoryStorage) = 0;
};

} // namespace critters

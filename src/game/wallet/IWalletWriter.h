#pragma once

#include "game/wallet/IWallet.h"
#include "game/wallet/IWalletReader.h"

class InventoryStorage;

// Changes the amounts that the screens show. All but the start of the game goes through the client's broker.
class IWalletWriter : public IWalletReader, public IWallet {
public:
	// Types that the storage lacks keep their amounts.
	virtual void SetCache(const InventoryStorage& inventoryStorage) = 0;
};

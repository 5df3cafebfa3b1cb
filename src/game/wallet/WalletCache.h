#pragma once

#include "game/requests/BaseCache.h"
#include "game/wallet/IWalletWriter.h"

namespace critters {

// The cache of the wallet. It has an event for every item type from the start.
class WalletCache : public BaseCache, public IWalletWriter {
public:
	WalletCache();

	const Binders& walletBinders() const override { return binders; }

	std::int64_t GetCurrencyAmount(ItemType currencyType) const override;
	// Both throw ArgumentException for a negative amount. ConsumeCurrency throws InvalidOperationException when the
	// wallet holds less.
	void ConsumeCurrency(ItemType currencyType, std::int64_t amount) override;
	void AddCurrency(ItemType currencyType, std::int64_t amount) override;
	DateTime GetLastClaimedTime(ItemType currencyType) const override;
	void SetLastClaimedTime(ItemType currencyType, DateTime time) override;

	void SetCache(const InventoryStorage& inventoryStorage) override;
	void SetItemAmount(ItemType itemType, std::int64_t newAmount) { SharedAmount(itemType)->Set(newAmount); }

private:
	using Amount = BindableEvent<std::int64_t>;

	// Creates the event on first use.
	std::shared_ptr<Amount> SharedAmount(ItemType type);

	OrderedMap<ItemType, std::shared_ptr<Amount>> items;
	Binders binders;
	OrderedMap<ItemType, DateTime> lastClaimedTimes;
};

} // namespace critters

#pragma once

#include "game/save/storages/BaseStorage.h"
#include "game/wallet/IWallet.h"
#include "velmora/base/collections/OrderedMap.h"

#include <string>

namespace critters {

class CharacterEquipmentInstance;

// What the player owns besides critters: the wallet, equipment that no critter wears, and offline rewards that are not
// collected yet.
class InventoryStorage : public BaseStorage<InventoryStorage>, public IWallet {
public:
	NAMED(InventoryStorage);
	using Amounts = OrderedMap<ItemType, std::int64_t>;
	using Equipment = OrderedMap<std::string, std::shared_ptr<CharacterEquipmentInstance>>; // by unique id

	Amounts items;
	Amounts lastClaimedTimes; // when the currency last refilled, in ticks
	Amounts farmItems;
	Equipment equipments;
	Equipment farmEquipments;
	double totalAfkSeconds = 0; // offline time for which rewards are waiting
	double accumulatedAfkSeconds = 0;
	DateTime lastPlayed; // the time since then is not credited yet

	std::int64_t GetCurrencyAmount(ItemType currencyType) const override;
	// Throws InvalidOperationException and changes nothing if the amount is too small.
	void ConsumeCurrency(ItemType currencyType, std::int64_t amount) override;
	void AddCurrency(ItemType currencyType, std::int64_t amount) override;
	DateTime GetLastClaimedTime(ItemType currencyType) const override;
	void SetLastClaimedTime(ItemType currencyType, DateTime time) override;

	bool saveOnCloud() const override { return true; }
	void List(Members& m);
};

} // namespace critters

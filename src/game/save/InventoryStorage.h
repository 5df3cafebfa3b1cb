#pragma once

#include "base/collections/OrderedMap.h"
#include "game/save/BaseStorage.h"
#include "game/wallet/IWallet.h"

#include <string>

class CharacterEquipmentInstance;

// What the player owns besides critters: the wallet, equipment that nobody wears, and what was gathered while the game
// was closed and waits to be collected.
class InventoryStorage : public BaseStorage<InventoryStorage>, public IWallet {
public:
	NAMED(InventoryStorage);
	using Amounts = OrderedMap<ItemType, std::int64_t>;
	using Equipment = OrderedMap<std::string, std::shared_ptr<CharacterEquipmentInstance>>; // by unique id

	Amounts items;
	Amounts lastClaimedTimes; // when free units were last added, as a date's ticks
	Amounts farmItems;
	Equipment equipments;
	Equipment farmEquipments;
	double totalAfkSeconds = 0; // of absence, counted for the rewards that wait
	double accumulatedAfkSeconds = 0;

	std::int64_t GetCurrencyAmount(ItemType currencyType) const override;
	// Throws InvalidOperationException, and changes nothing, when less is held.
	void ConsumeCurrency(ItemType currencyType, std::int64_t amount) override;
	void AddCurrency(ItemType currencyType, std::int64_t amount) override;
	DateTime GetLastClaimedTime(ItemType currencyType) const override;
	void SetLastClaimedTime(ItemType currencyType, DateTime time) override;

	bool saveOnCloud() const override { return true; }
	void List(Members& m);
};

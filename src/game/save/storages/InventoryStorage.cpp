/*
 * Manages currency amounts and claim times, both keyed by item type. A type without an entry reads
 * as 0, so callers need not create it first. Times are kept as ticks and checked for range when
 * they are read.
 */
#include "game/save/storages/InventoryStorage.h"

#include "game/critters/CharacterInstance.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Numbers.h"

namespace critters {

std::int64_t InventoryStorage::GetCurrencyAmount(ItemType currencyType) const { return items.ValueOr(currencyType, 0); }

void InventoryStorage::ConsumeCurrency(ItemType currencyType, std::int64_t amount) {
	const std::int64_t held = GetCurrencyAmount(currencyType);
	// Thrown before anything is changed: with 50 held, consuming 80 leaves 50, while consuming 30
	// stores 20.
	if (held < amount) throw InvalidOperationException("Not enough currency of type " + NameOf(currencyType));
	// Consuming 0 writes nothing, so a currency that was never held gets no entry.
	if (amount != 0) items.Set(currencyType, SafeSubtract(held, amount));
}

void InventoryStorage::AddCurrency(ItemType currencyType, std::int64_t amount) {
	// Unlike consuming, adding 0 does create an entry.
	items.Set(currencyType, SafeAdd(GetCurrencyAmount(currencyType), amount));
}

DateTime InventoryStorage::GetLastClaimedTime(ItemType currencyType) const {
	// The range is checked before FromTicks, so -1 gives a default DateTime.
	const std::int64_t ticks = lastClaimedTimes.ValueOr(currencyType, 0);
	// An invalid date, for example in a damaged save, counts as never.
	return ticks < 0 || ticks > DateTime::MaxValue.ticks() ? DateTime() : DateTime::FromTicks(ticks);
}

void InventoryStorage::SetLastClaimedTime(ItemType currencyType, DateTime time) {
	lastClaimedTimes.Set(currencyType, time.ticks());
}

void InventoryStorage::List(Members& m) {
	m("Items", items).Lenient()("LastClaimedTimes", lastClaimedTimes).Lenient()("FarmItems", farmItems).Lenient();
	m("Equipments", equipments)("FarmEquipments", farmEquipments);
	m("TotalAfkSeconds", totalAfkSeconds).Lenient()("AccumulatedAfkSeconds", accumulatedAfkSeconds).Lenient();
	m("LastPlayed", lastPlayed).OmitDefault();
}

} // namespace critters

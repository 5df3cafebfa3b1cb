/*
 * Holds the displayed amounts and claim times in memory. Each amount is an event shared between
 * the items map and the binders, so setting it through this class also reaches those who listen
 * through the binders. Reads create nothing, while writes go through SharedAmount, which adds a
 * missing event.
 */
#include "game/wallet/WalletCache.h"

#include "game/save/storages/InventoryStorage.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"

namespace critters {

namespace {

void CheckAmount(std::int64_t amount) {
	// Zero passes; only amounts below it throw.
	if (amount < 0) throw ArgumentException("Amount must be positive");
}

} // namespace

WalletCache::WalletCache() {
	for (const ItemType type : GetAllItemTypes()) {
		if (type != ItemType::Undefined) binders.Set(type, SharedAmount(type));
	}
}

std::int64_t WalletCache::GetCurrencyAmount(ItemType currencyType) const {
	// A type without an event counts as 0, and none is created for it.
	const auto amount = items.ValueOr(currencyType, nullptr);
	return amount ? amount->value() : 0;
}

void WalletCache::ConsumeCurrency(ItemType currencyType, std::int64_t amount) {
	CheckAmount(amount);
	const std::int64_t available = GetCurrencyAmount(currencyType);
	// Checked before the event is set, so a refused call leaves the amount alone: holding 5,
	// consuming 7 throws and 5 remains.
	if (available < amount) {
		throw InvalidOperationException(
			Format("Not enough currency {0} to consume. Available: {1}, Tried to consume: {2}", currencyType, available,
				amount));
	}
	SharedAmount(currencyType)->Set(available - amount);
}

void WalletCache::AddCurrency(ItemType currencyType, std::int64_t amount) {
	CheckAmount(amount);
	const auto held = SharedAmount(currencyType);
	held->Set(SafeAdd(held->value(), amount));
}

DateTime WalletCache::GetLastClaimedTime(ItemType currencyType) const {
	return lastClaimedTimes.ValueOr(currencyType, DateTime());
}

void WalletCache::SetLastClaimedTime(ItemType currencyType, DateTime time) { lastClaimedTimes.Set(currencyType, time); }

// Overwrites only the types present in the storage; others keep their amount and claim time.
void WalletCache::SetCache(const InventoryStorage& inventoryStorage) {
	for (const auto& [type, amount] : inventoryStorage.items) SetItemAmount(type, amount);
	for (const auto& [type, ticks] : inventoryStorage.lastClaimedTimes) {
		SetLastClaimedTime(type, inventoryStorage.GetLastClaimedTime(type));
	}
}

std::shared_ptr<WalletCache::Amount> WalletCache::SharedAmount(ItemType type) {
	if (const auto known = items.ValueOr(type, nullptr)) return known;
	const auto amount = std::make_shared<Amount>();
	items.Set(type, amount);
	// Reached once per type, since a known event returns above.
	disposables.Add(amount);
	return amount;
}

} // namespace critters

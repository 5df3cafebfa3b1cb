#pragma once

#include "game/wallet/ItemType.h"
#include "velmora/base/time/DateTime.h"

namespace critters {

// A wallet that a broker changes: the one in the save, or the cache that the screens show.
class IWallet {
public:
	virtual ~IWallet() = default;
	virtual std::int64_t GetCurrencyAmount(ItemType currencyType) const = 0;
	// Throws when the wallet holds less.
	virtual void ConsumeCurrency(ItemType currencyType, std::int64_t amount) = 0;
	// Clamps to the largest possible amount.
	virtual void AddCurrency(ItemType currencyType, std::int64_t amount) = 0;
	// When free units were last added; the earliest date if never.
	virtual DateTime GetLastClaimedTime(ItemType currencyType) const = 0;
	virtual void SetLastClaimedTime(ItemType currencyType, DateTime time) = 0;
};

} // namespace critters

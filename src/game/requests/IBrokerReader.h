#pragma once

#include "game/wallet/ItemType.h"
#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/time/DateTime.h"

namespace critters {

// Reads the wallet. Currencies that refill over time are updated first.
class IBrokerReader {
public:
	virtual ~IBrokerReader() = default;
	virtual std::int64_t Get(ItemType currencyType) = 0;
	virtual bool Has(ItemType currencyType, std::int64_t amount) = 0;
	virtual DateTime GetLastClaimTime(ItemType currency) const = 0;
	virtual OrderedMap<ItemType, std::int64_t> GetWallet() = 0;
};

} // namespace critters

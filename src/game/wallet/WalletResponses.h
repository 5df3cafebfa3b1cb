#pragma once

#include "game/requests/BaseResponse.h"
#include "game/wallet/ItemType.h"
#include "velmora/base/collections/OrderedMap.h"

namespace critters {

// The amounts of all items in the wallet.
struct WalletBalanceResponse : BaseResponse<> {
	OrderedMap<ItemType, std::int64_t> balance;
};

// The changes that a request has made to the wallet.
struct WalletDeltaResponse : BaseResponse<> {
	OrderedMap<ItemType, std::int64_t> deltas;
};

// The amount of one item in the wallet.
struct ItemBalanceResponse : BaseResponse<> {
	ItemType itemType{};
	std::int64_t balance = 0;
};

} // namespace critters

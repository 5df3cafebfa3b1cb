#pragma once

#include "base/collections/OrderedMap.h"
#include "game/requests/BaseResponse.h"
#include "game/wallet/ItemType.h"

// Everything that the wallet holds.
struct WalletBalanceResponse : BaseResponse<> {
	OrderedMap<ItemType, std::int64_t> balance;
};

// What a request has changed in it.
struct WalletDeltaResponse : BaseResponse<> {
	OrderedMap<ItemType, std::int64_t> deltas;
};

// What the wallet holds of one kind.
struct ItemBalanceResponse : BaseResponse<> {
	ItemType itemType{};
	std::int64_t balance = 0;
};

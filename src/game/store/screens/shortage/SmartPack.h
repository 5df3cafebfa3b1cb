#pragma once

#include "game/store/StoreProductInstanceV2.h"
#include "game/wallet/ItemType.h"

namespace critters {

// Products that are bought together. A product that is bought several times is listed several times.
using SmartPack = std::vector<std::shared_ptr<StoreProductInstanceV2>>;

// The amount in the product's first reward of that item; 0 when there is none.
std::int64_t AmountIn(const StoreProductInstanceV2& product, ItemType itemType);

// Selects products priced in gems that together contain the amount. A greedy algorithm: it takes the largest products
// as often as they fit, and only the smallest may exceed the amount. Those with a purchase limit are left out. Throws
// when no available product contains the item.
SmartPack ChooseSmartPack(SmartPack products, ItemType itemType, std::int64_t requiredAmount, DateTime now);

} // namespace critters

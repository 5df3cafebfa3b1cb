#pragma once

#include "game/store/StoreProductInstanceV2.h"
#include "game/wallet/ItemType.h"

// Products that are bought together, each listed once for every time that it is bought.
using SmartPack = std::vector<std::shared_ptr<StoreProductInstanceV2>>;

// Of the product's first reward of that item; 0 without one.
std::int64_t AmountIn(const StoreProductInstanceV2& product, ItemType itemType);

// Covers the amount with products priced in gems. Greedy: the largest are taken as often as they fit, and only the
// smallest may overshoot. Purchase limits are not counted. Throws when no product on sale holds the item.
SmartPack ChooseSmartPack(SmartPack products, ItemType itemType, std::int64_t requiredAmount, DateTime now);

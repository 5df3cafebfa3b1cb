#pragma once

#include "velmora/base/Enum.h"

namespace critters {

enum class RewardSource : std::int32_t;

enum class ItemType : std::uint8_t;

// None means a gift or a free claim.
ENUM(ProductPriceType, Undefined, SoftCurrency, HardCurrency, None = 4);

// Throws ArgumentException unless the price is in a currency.
ItemType ToCurrencyType(ProductPriceType priceType);
RewardSource ToRewardSource(ProductPriceType priceType);

} // namespace critters

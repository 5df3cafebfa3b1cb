#pragma once

#include "base/Enum.h"

enum class ItemType : std::uint8_t;
enum class RewardSource : std::int32_t;

// None means a gift or a free claim.
ENUM(ProductPriceType, Undefined, SoftCurrency, HardCurrency, None = 4);

// Throws ArgumentException unless the price is in a currency.
ItemType ToCurrencyType(ProductPriceType priceType);
RewardSource ToRewardSource(ProductPriceType priceType);

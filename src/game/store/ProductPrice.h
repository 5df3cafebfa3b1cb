#pragma once

#include "game/store/ProductPriceType.h"

namespace critters {

// The price of a product in the first version of the store, which had no dynamic prices.
struct ProductPrice {
	ProductPriceType priceType{};
	std::int32_t price = 0;
};

} // namespace critters

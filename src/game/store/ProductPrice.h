#pragma once

#include "game/store/ProductPriceType.h"

// The price of a product in the store's first form, before prices could be dynamic.
struct ProductPrice {
	ProductPriceType priceType{};
	std::int32_t price = 0;
};

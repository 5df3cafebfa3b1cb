#pragma once

#include "base/OrderedMap.h"
#include "game/data/StoreProductData.h"

#include <array>

// The store's catalogue.
class StoreRepository {
public:
	static constexpr std::size_t SectionCount = 9;
	using Products = std::vector<std::shared_ptr<StoreProductData>>;

	Products products;
	OrderedMap<std::string, std::shared_ptr<StoreProductData>> productsMap;
	std::array<Products, SectionCount> productsBySection; // by the section's number

	void Prepare();
	// Adds them behind the others. A product id that is taken throws ArgumentException.
	void AddOffers(const Products& offers);

	void List(Members& m);
};

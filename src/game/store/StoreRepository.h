#pragma once

#include "game/store/StoreProductData.h"
#include "game/store/StoreTabType.h"
#include "velmora/base/collections/OrderedMap.h"

#include <array>

namespace critters {

// The store's catalogue: all products that exist.
class StoreRepository {
public:
	static constexpr std::size_t SectionCount = 9;
	using Products = std::vector<std::shared_ptr<StoreProductData>>;

	Products products;
	// The tabs of the first store version. The current screens have their own.
	OrderedMap<ProductTags, StoreTabType> productTagToTabMaps;
	OrderedMap<StoreSection, StoreTabType> storeSectionToTabMaps;
	// In gems.
	std::int64_t storeForcedRotationCost = 0;
	std::int64_t storeSlotUnlockCost = 0;

	OrderedMap<std::string, std::shared_ptr<StoreProductData>> productsMap;
	std::array<Products, SectionCount> productsBySection; // indexed by section

	const Products& ProductsOf(StoreSection section) const {
		return productsBySection.at(static_cast<std::size_t>(section));
	}

	void Prepare();
	// Numbers the products of each section in the order of the catalogue.
	void FixOrdering();
	// Appends the offers. A product id that exists already throws ArgumentException.
	void AddOffers(const Products& offers);

	void List(Members& m);
};

} // namespace critters

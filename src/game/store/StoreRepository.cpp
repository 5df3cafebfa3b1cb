/*
 * Derives the lookups by id and by section from the flat product list. Prepare has to run again
 * whenever that list changes, as AddOffers does, because List covers the list and the tables but
 * not the lookups.
 */
#include "game/store/StoreRepository.h"

#include "game/tables/Lookup.h"
#include "velmora/base/records/Members.h"

namespace critters {

void StoreRepository::Prepare() {
	FillLookup(productsMap, products, &StoreProductData::productId);
	// Starts from empty sections, so that a repeated run does not list a product twice.
	productsBySection = {};
	for (const std::shared_ptr<StoreProductData>& product : products) {
		productsBySection.at(static_cast<std::size_t>(product->section)).push_back(product);
	}
}

void StoreRepository::AddOffers(const Products& offers) {
	products.insert(products.end(), offers.begin(), offers.end());
	Prepare();
}

void StoreRepository::FixOrdering() {
	std::array<std::int32_t, SectionCount> next{};
	// Sections Coin, Gem, Coin get the numbers 0, 0 and 1.
	for (const std::shared_ptr<StoreProductData>& product : products) {
		product->displayOrderInSection = next.at(static_cast<std::size_t>(product->section))++;
	}
}

void StoreRepository::List(Members& m) {
	m("products", products)("productTagToTabMaps", productTagToTabMaps);
	m("storeSectionToTabMaps", storeSectionToTabMaps)("storeForcedRotationCost", storeForcedRotationCost);
	m("storeSlotUnlockCost", storeSlotUnlockCost);
}

} // namespace critters

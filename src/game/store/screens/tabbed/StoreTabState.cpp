/*
 * Filters store products and distributes their ids among the tabs of the store.
 * EvaluateValidProducts keeps what ProductIsValid accepts, MapProductsToTabs files the ids of a
 * product list under tabs and sections, and OrderedProducts turns a set of ids back into sorted
 * products through the store cache. The helpers keep no state of their own. MapProductsToTabs only
 * adds to the tab states it is given, so ids from an earlier call stay unless the caller starts
 * with empty ones.
 */
#include "game/store/screens/tabbed/StoreTabState.h"

#include "game/features/IUIStateReader.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/MenuTabType.h"
#include "game/store/StoreProductInstanceV2.h"

namespace critters {

namespace {

// Used only for products without a section. A product tagged both Equipment and Currency is added
// to both tabs.
constexpr std::pair<ProductTags, StoreTabType> TabsOfTags[] = {
	{ProductTags::Offer, StoreTabType::Home},
	{ProductTags::Equipment, StoreTabType::Equipments},
	{ProductTags::Character, StoreTabType::Characters},
	{ProductTags::Consumable, StoreTabType::Consumables},
	{ProductTags::Currency, StoreTabType::Currencies},
};

std::optional<StoreTabType> TabOf(StoreSection section) {
	switch (section) {
	case StoreSection::RotatingCharacters: return StoreTabType::Characters;
	case StoreSection::RotatingEquipments: return StoreTabType::Equipments;
	case StoreSection::Charm:
	case StoreSection::RotatingConsumables: return StoreTabType::Consumables;
	case StoreSection::Coin:
	case StoreSection::Gem:
	case StoreSection::Dungeon: return StoreTabType::Currencies;
	default: return std::nullopt;
	}
}

// An empty result means that the section depends on no feature and is not held back by a lock.
std::optional<MenuTabType> FeatureNeededFor(StoreSection section) {
	switch (section) {
	case StoreSection::RotatingEquipments: return MenuTabType::Roster;
	case StoreSection::RotatingConsumables: return MenuTabType::Train;
	case StoreSection::Dungeon: return MenuTabType::Dungeon;
	default: return std::nullopt;
	}
}

StoreTabState& AddProductToTab(StoreTabStates& tabStates, const std::string& id, StoreTabType tab) {
	StoreTabState& state = tabStates[static_cast<std::size_t>(tab)];
	state.allProducts.Add(id);
	return state;
}

} // namespace

bool StoreV2ProductsHelper::ProductIsValid(const StoreProductInstanceV2& product, const IUIStateReader& uiState) {
	// For an unavailable product this decides alone; the feature lock is not consulted.
	if (!product.AvailableInStore(AppDateTime::UtcNow())) return product.productData().regeneratesOnExpiration;
	const auto feature = FeatureNeededFor(product.section());
	return !feature || uiState.GetAvailabilityBinder(*feature).value();
}

std::vector<IStoreReader::Product> StoreV2ProductsHelper::EvaluateValidProducts(
	const OrderedMap<std::string, IStoreReader::Product>& products, const IUIStateReader& uiState) {
	std::vector<IStoreReader::Product> valid;
	for (const auto& [id, product] : products) {
		if (ProductIsValid(*product, uiState)) valid.push_back(product);
	}
	return valid;
}

void StoreV2ProductsHelper::MapProductsToTabs(
	const std::vector<IStoreReader::Product>& products, StoreTabStates& tabStates) {
	for (const auto& product : products) {
		const std::string& id = product->productId();
		const StoreSection section = product->section();
		// A section without a tab gives no value here, and the product is then added to no tab.
		if (const auto tab = TabOf(section))
			AddProductToTab(tabStates, id, *tab).sectionProducts[static_cast<std::size_t>(section)].Add(id);
		// Tags count only without a section, so a product that has one never also appears among
		// the offers.
		if (section != StoreSection::None) continue;
		for (const auto& [tag, tab] : TabsOfTags) {
			// Comparing with the whole tag means that a tag of several bits matches only if all of
			// them are set.
			if ((product->productData().tags & tag) == tag) AddProductToTab(tabStates, id, tab).products.Add(id);
		}
	}
}

std::vector<IStoreReader::Product> StoreV2ProductsHelper::OrderedProducts(
	const StoreTabState::Ids& ids, const IStoreReader& storeCache) {
	std::vector<IStoreReader::Product> products;
	for (const std::string& id : ids) products.push_back(storeCache.GetProductInstance(id));
	// The sort is stable, so products with equal display order keep the order of their ids in the
	// set.
	std::ranges::stable_sort(products, {}, &StoreProductInstanceV2::displayOrderInSection);
	return products;
}

} // namespace critters

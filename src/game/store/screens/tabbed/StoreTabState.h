#pragma once

#include "base/collections/OrderedSet.h"
#include "game/store/IStoreReader.h"
#include "game/store/StoreRepository.h"
#include "game/store/StoreTabType.h"

class IUIStateReader;

// What one tab of the store holds, by product id.
struct StoreTabState {
	using Ids = OrderedSet<std::string>;

	int tabIndex = 0; // among the tabs that are shown
	Ids products;     // those without a section, shown as offers
	std::array<Ids, StoreRepository::SectionCount> sectionProducts; // by the section's number
	Ids allProducts;
	Ids freeProducts; // to be had for an advertisement

	bool hasContent() const { return !allProducts.empty(); }
};

// By the tab's number.
using StoreTabStates = std::array<StoreTabState, static_cast<std::size_t>(StoreTabType::Other) + 1>;

// Decides which products the tabbed store shows, and where.
namespace StoreV2ProductsHelper {

// On sale, for a feature that the player has unlocked; or sold out until it regenerates.
bool ProductIsValid(const StoreProductInstanceV2& product, const IUIStateReader& uiState);
std::vector<IStoreReader::Product> EvaluateValidProducts(
	const OrderedMap<std::string, IStoreReader::Product>& products, const IUIStateReader& uiState);
// A product goes to the tab of its section or, without one, to the tab of each of its tags. Special bundles go nowhere.
void MapProductsToTabs(const std::vector<IStoreReader::Product>& products, StoreTabStates& tabStates);

// In display order.
std::vector<IStoreReader::Product> OrderedProducts(const StoreTabState::Ids& ids, const IStoreReader& storeCache);

} // namespace StoreV2ProductsHelper

#pragma once

#include "game/store/IStoreReader.h"
#include "game/store/StoreRepository.h"
#include "game/store/StoreTabType.h"
#include "velmora/base/collections/OrderedSet.h"

namespace critters {

class IUIStateReader;

// The products of one store tab, by their ids.
struct StoreTabState {
	using Ids = OrderedSet<std::string>;

	int tabIndex = 0; // the index among the visible tabs
	Ids products;     // products without a section, which are shown as offers
	std::array<Ids, StoreRepository::SectionCount> sectionProducts; // indexed by section
	Ids allProducts;
	Ids freeProducts; // those that cost nothing or an advertisement

	bool hasContent() const { return !allProducts.empty(); }
};

// Indexed by tab.
using StoreTabStates = std::array<StoreTabState, static_cast<std::size_t>(StoreTabType::Other) + 1>;

// Decides which products the tabbed store shows, and on which tabs.
namespace StoreV2ProductsHelper {

// Whether the product is available and its feature unlocked, or it is sold out but will rotate.
bool ProductIsValid(const StoreProductInstanceV2& product, const IUIStateReader& uiState);
std::vector<IStoreReader::Product> EvaluateValidProducts(
	const OrderedMap<std::string, IStoreReader::Product>& products, const IUIStateReader& uiState);
// A product belongs to the tab of its section. Without a section, it is shown on the tab of each of its tags. Special
// bundles are not shown.
void MapProductsToTabs(const std::vector<IStoreReader::Product>& products, StoreTabStates& tabStates);

// In display order.
std::vector<IStoreReader::Product> OrderedProducts(const StoreTabState::Ids& ids, const IStoreReader& storeCache);

} // namespace StoreV2ProductsHelper

} // namespace critters

#include "platform/store/Catalog.h"

namespace Velmora::Catalog {

namespace {

DateTime DateOf(const std::optional<std::string>& text) {
	DateTime date;
	return text && TryParse(*text, date) ? date : DateTime::MinValue;
}

} // namespace

DateTime Product::availabilityStart() const { return DateOf(availabilityStartTime); }

DateTime Product::availabilityEnd() const { return DateOf(availabilityEndTime); }

std::optional<std::string> Product::sectionId() const {
	if (sectionIds.empty()) return std::nullopt;
	return sectionIds.front();
}

// A product without a price must not be sold for nothing, so it fails the catalogue.
void Product::List(Members& m) {
	m("id", id)("type", type)("price", price).Required()("content", content)("metadata", metadata);
	m("isSupplyLimited", isSupplyLimited)("initialSupply", initialSupply)("supply", supply);
	m("isTimeLimited", isTimeLimited);
	m("availabilityStartTime", availabilityStartTime)("availabilityEndTime", availabilityEndTime);
	m("sectionIds", sectionIds);
}

Product* StoreContent::FindProduct(std::string_view productId) {
	const auto found = std::ranges::find(products, productId, &Product::id);
	return found == products.end() ? nullptr : &*found;
}

const Product* StoreContent::FindProduct(std::string_view productId) const {
	return const_cast<StoreContent*>(this)->FindProduct(productId);
}

} // namespace Velmora::Catalog

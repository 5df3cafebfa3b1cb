#include "velmora/platform/store/Catalog.h"

namespace velmora::Catalog {

namespace {

// Parsed without its time zone, the text gives the local time. The time zone starts at the first sign after the time of
// day.
DateTimeOffset DateOf(const std::optional<std::string>& text) {
	DateTime utc;
	if (!text || !TryParse(*text, utc)) return {};
	DateTime local;
	const std::size_t zone = text->find_first_of("+-", text->find(':'));
	return {utc, TryParse(text->substr(0, zone), local) ? local - utc : TimeSpan()};
}

} // namespace

DateTimeOffset Product::availabilityStart() const { return DateOf(availabilityStartTime); }

DateTimeOffset Product::availabilityEnd() const { return DateOf(availabilityEndTime); }

std::optional<std::string> Product::sectionId() const {
	if (sectionIds.empty()) return std::nullopt;
	return sectionIds.front();
}

// The price is required, so that a product with a missing price makes the catalogue invalid instead of being free.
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

} // namespace velmora::Catalog

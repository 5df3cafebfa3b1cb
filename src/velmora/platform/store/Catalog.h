#pragma once

#include "velmora/base/json/Json.h"
#include "velmora/base/records/Members.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/platform/economy/CurrencyAdapters.h"

namespace velmora::Catalog {

// The JSON models of the store's catalogue. Metadata and custom fields are defined by the game and not used by the
// store.

struct Section {
	std::string id;
	JsonValue metadata;

	void List(Members& m) { m("id", id)("metadata", metadata); }
};

struct Price {
	CurrencyMap currencies;

	void List(Members& m) { m("currencies", currencies).Required(); }
};

struct Item {
	std::string itemInfoId;
	JsonValue customFields{};

	void List(Members& m) { m("itemInfoId", itemInfoId)("customFields", customFields); }
};

// Identifies the purchase that delivered the content. Purchases with wallet currencies have no such ids.
struct ContentIdentification {
	std::string transactionIdentifier = "undefined";
	std::string orderIdentifier = "undefined";
};

// The items and currencies that the player gets.
struct Content {
	CurrencyMap currencies{};
	std::vector<Item> items{};
	std::optional<ContentIdentification> identification{}; // only set on the content passed to IContentGiver

	void List(Members& m) { m("currencies", currencies)("items", items); }
};

// A point in time with the UTC offset of the time zone in which it was specified.
struct DateTimeOffset {
	DateTime utc = DateTime::MinValue;
	TimeSpan offset{};

	bool operator==(const DateTimeOffset&) const = default;
};

struct Product {
	std::string id;
	// Only set on products that the game creates for an offer.
	std::string offerId{};
	std::string source{};
	std::vector<std::string> sectionIds{};
	std::string type{};
	Price price{};
	Content content{};
	JsonValue metadata{};
	bool isSupplyLimited = false;
	std::int32_t initialSupply = 0;
	std::int32_t supply = 0;
	// Not enforced by the store: the game must check and display these limits.
	bool isTimeLimited = false;
	std::optional<std::string> availabilityStartTime{};
	std::optional<std::string> availabilityEndTime{};

	// DateTime::MinValue if the text is missing or invalid.
	DateTimeOffset availabilityStart() const;
	DateTimeOffset availabilityEnd() const;
	[[deprecated("Please, use SectionIds instead")]] std::optional<std::string> sectionId() const;

	void List(Members& m);
};

struct StoreContent {
	std::vector<Section> sections;
	std::vector<Product> products;

	// Returns the first product with this id, or null.
	const Product* FindProduct(std::string_view productId) const;
	Product* FindProduct(std::string_view productId);

	void List(Members& m) { m("sections", sections)("products", products); }
};

} // namespace velmora::Catalog

#pragma once

#include "base/json/Json.h"
#include "base/records/Members.h"
#include "base/time/DateTime.h"
#include "platform/economy/CurrencyAdapters.h"

namespace Velmora::Catalog {

// What the store service sells, as it arrives. Metadata and custom fields are the game's own; the store reads none.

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

// Which purchase delivered a content. One with wallet currencies has no such ids.
struct ContentIdentification {
	std::string transactionIdentifier = "undefined";
	std::string orderIdentifier = "undefined";
};

// What a product grants.
struct Content {
	CurrencyMap currencies{};
	std::vector<Item> items{};
	std::optional<ContentIdentification> identification{}; // only on what is handed to the content giver

	void List(Members& m) { m("currencies", currencies)("items", items); }
};

// A moment, and how far the clocks of the place for which it was written are ahead of UTC.
struct DateTimeOffset {
	DateTime utc = DateTime::MinValue;
	TimeSpan offset{};

	bool operator==(const DateTimeOffset&) const = default;
};

struct Product {
	std::string id;
	// Only on a product that the host builds for an offer.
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
	// For the host to show and enforce.
	bool isTimeLimited = false;
	std::optional<std::string> availabilityStartTime{};
	std::optional<std::string> availabilityEndTime{};

	// The earliest date when the service sent none that can be read.
	DateTimeOffset availabilityStart() const;
	DateTimeOffset availabilityEnd() const;
	[[deprecated("Please, use SectionIds instead")]] std::optional<std::string> sectionId() const;

	void List(Members& m);
};

struct StoreContent {
	std::vector<Section> sections;
	std::vector<Product> products;

	// The first of that id, or null.
	const Product* FindProduct(std::string_view productId) const;
	Product* FindProduct(std::string_view productId);

	void List(Members& m) { m("sections", sections)("products", products); }
};

} // namespace Velmora::Catalog

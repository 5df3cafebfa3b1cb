#pragma once

#include "velmora/base/time/DateTime.h"
#include "velmora/platform/popups/records/Popup.h"

namespace velmora::Popups {

struct Item {
	std::string itemInfoId;
	std::string type;
	std::int32_t quantity = 0;
	TextMap customFields;

	void List(Members& m) {
		m("itemInfoId", itemInfoId)("type", type)("quantity", quantity)("customFields", customFields);
	}
};

// The items and currencies that the player gets.
struct Content {
	OrderedMap<std::string, std::int64_t> currencies;
	std::vector<Item> items;

	void List(Members& m) { m("currencies", currencies)("items", items); }
};

struct Product {
	std::string id;
	std::vector<std::string> sections;
	std::string type;
	std::string rawMetadata;
	std::int32_t supply = 0;
	std::int32_t initialSupply = 0;
	std::optional<Price> price;
	std::optional<Price> originalPrice;
	std::optional<Content> content;
	std::string source;
	TextMap metadata;

	void List(Members& m) {
		m("id", id)("sections", sections)("type", type)("rawMetadata", rawMetadata)("supply", supply);
		m("initialSupply", initialSupply)("price", price)("originalPrice", originalPrice)("content", content);
		m("source", source)("metadata", metadata);
	}
};

struct AssetBundle {
	std::string type;
	std::string address;
	TextMap assetMap;

	void List(Members& m) { m("type", type)("address", address)("assetMap", assetMap); }
};

struct Delivery {
	std::string type;
	std::vector<std::string> sections;
	std::vector<std::string> productIds;
	std::optional<AssetBundle> assetBundle;
	TextMap attributes;

	void List(Members& m) {
		m("type", type)("sections", sections)("productIds", productIds)("assetBundle", assetBundle);
		m("attributes", attributes);
	}
};

// An offer as received from the offers service. Offers are equal if their ids are.
struct Offer {
	std::string id;
	std::optional<std::vector<Product>> products;
	std::vector<Delivery> deliveries;
	bool enabled = false;
	DateTime startDate;
	DateTime endDate;
	std::string rawMetadata;
	std::string source;

	void List(Members& m) {
		m("id", id)("products", products)("deliveries", deliveries)("enabled", enabled)("startDate", startDate);
		m("endDate", endDate)("rawMetadata", rawMetadata)("source", source);
	}
	bool operator==(const Offer& other) const { return id == other.id; }
};

// The result of validating an offer.
struct ValidateOfferResponse {
	bool valid = false;
	std::string reason = {};
	std::string errorMessage = {};
};

} // namespace velmora::Popups

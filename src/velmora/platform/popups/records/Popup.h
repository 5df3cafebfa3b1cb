#pragma once

#include "velmora/base/collections/OrderedMap.h"
#include "velmora/base/records/Members.h"

#include <optional>
#include <string>
#include <vector>

namespace velmora::Popups {

using TextMap = OrderedMap<std::string, std::string>;

struct Price {
	std::string sku; // product id in the app store, used to look up the localized price
	OrderedMap<std::string, std::int64_t> currencies = {};

	void List(Members& m) { m("sku", sku)("currencies", currencies); }
};

struct PopupImage {
	std::string key; // file name in the cache
	std::string url;
	std::string templateKey; // the page's placeholder is {{templateKey}}

	void List(Members& m) { m("key", key)("url", url)("templateKey", templateKey); }
};

struct PopupReward {
	std::string id;
	std::int32_t quantity = 0;
	std::string category;
	std::string contentType;

	void List(Members& m) { m("id", id)("quantity", quantity)("category", category)("contentType", contentType); }
};

struct PopupProduct {
	std::string id;
	std::string type;
	std::int32_t supply = 0;
	std::int32_t initialSupply = 0;
	std::optional<Price> price;
	std::vector<PopupReward> rewards = {};
	std::string source = {};
	TextMap metadata = {};

	void List(Members& m) {
		m("id", id)("type", type)("supply", supply)("initialSupply", initialSupply)("price", price);
		m("rewards", rewards)("source", source)("metadata", metadata);
	}
};

// A popup as received from the popup service. Popups are equal if their ids are.
struct Popup {
	static constexpr char PopupCategoryAnnouncements[] = "CATEGORY_ANNOUNCEMENTS";
	static constexpr char PopupCategoryPersonalOffers[] = "CATEGORY_PERSONAL_OFFER";
	static constexpr char PopupCategoryDecoyOffers[] = "CATEGORY_DECOY_OFFER";
	static constexpr char PopupCategoryRollingOffers[] = "CATEGORY_ROLLING_OFFER";

	std::string identifier;
	std::string offerIdentifier;
	std::string hashHtml; // content hash: if it changes, the cached files are outdated
	std::string html;
	std::vector<PopupImage> images;
	std::string category; // an empty category means an announcement
	std::string metadata;
	std::vector<PopupProduct> products;
	std::string playerState;
	std::string startDate;
	std::string endDate;
	std::int32_t closeBlockTimeInSeconds = 0;

	void List(Members& m) {
		m("id", identifier)("offerId", offerIdentifier)("hashHtml", hashHtml)("html", html)("images", images);
		m("category", category)("metadata", metadata)("offers", products)("playerState", playerState);
		m("startDate", startDate)("endDate", endDate)("closeBlockTimeInSeconds", closeBlockTimeInSeconds);
	}
	bool operator==(const Popup& other) const { return identifier == other.identifier; }
};

} // namespace velmora::Popups

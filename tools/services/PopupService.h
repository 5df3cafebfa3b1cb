#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

// The popups, tags, offers and rules, each in the JSON form of its service's response.
struct LocalPopups {
	OrderedMap<std::string, JsonValue> popups; // by id
	OrderedMap<std::string, JsonValue> tags;
	std::vector<JsonValue> offers;
	JsonValue rules = JsonValue::Object();

	void List(Members& m) { m("popups", popups)("tags", tags)("offers", offers)("rules", rules); }
};

// The popup, offers and rules services, and a host for the popups' images. Every player gets the same responses.
class PopupService : public StatefulService<LocalPopups> {
public:
	static constexpr char OffersToken[] = "00000000-0000-0000-0000-000000000000";

	void AddRoutes(Router& router) override;
	void AddSettings(JsonValue& settings, const std::string& url) const override;

	void AddPopup(const JsonValue& popup) { state.popups.Set(popup["id"].AsText(), popup); }
	void AddOffer(JsonValue offer) { state.offers.push_back(std::move(offer)); }
	void SetTag(const std::string& tag, const std::vector<std::string>& ids) {
		state.tags[tag]["ids"] = ToJsonValue(ids);
	}
	void SetRules(JsonValue rules) { state.rules = std::move(rules); }
	// Served as /popup-images/<name>.
	void AddImage(const std::string& name, std::string bytes) { images.Set(name, std::move(bytes)); }
	// Adds one sample popup per category from the pages and images of a folder. Its id is the page's file name without
	// extension. Unless there are rules already, the analytics event "sample_<id>" shows it.
	void AddSamples(const std::string& folder, const std::string& url);

private:
	ServerResponse GetPopups(const Call& call) const;
	ServerResponse GetOffers(const Call& call) const;
	ServerResponse GetImage(const Call& call) const;

	OrderedMap<std::string, std::string> images;
};

#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

// The service's records, each in the JSON form of its responses.
struct LinkState {
	OrderedMap<std::string, JsonValue> links; // these three by id
	OrderedMap<std::string, JsonValue> campaigns;
	OrderedMap<std::string, JsonValue> clickLinks;
	std::vector<JsonValue> installs;

	void List(Members& m) { m("links", links)("campaigns", campaigns)("clickLinks", clickLinks)("installs", installs); }
};

// The deep-link service: short links, installs and cross-promotion. A device is identified by its advertising id. An
// install is attributed to the latest click link from that device to the installed game. Links are resolved and
// installs reported before a player has signed in, so no route requires a token.
class LinkService : public StatefulService<LinkState> {
public:
	static constexpr char Domain[] = "links.test";

	void AddRoutes(Router& router) override;
	void AddSettings(JsonValue& settings, const std::string& url) const override;
	// These take the request body of their route and return the stored record.
	JsonValue AddCampaign(JsonValue request);
	JsonValue AddInstall(JsonValue request);
	// The campaign "campaign-1", to try cross-promotion with. The URL receives its impressions.
	void AddSample(const std::string& viewUrl);

private:
	JsonValue AddLink(JsonValue request);
	JsonValue AddClickLink(JsonValue request);
};

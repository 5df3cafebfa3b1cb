#include "services/LinkService.h"

#include "velmora/base/Guid.h"
#include "velmora/base/time/DateTime.h"

namespace {

ServerResponse Wrapped(const char* member, JsonValue record) {
	JsonValue body;
	body[member] = std::move(record);
	return JsonResponse(body);
}

const JsonValue& Stored(const OrderedMap<std::string, JsonValue>& records, const std::string& id) {
	if (const JsonValue* found = records.Find(id)) return *found;
	throw HttpError{404, "no such id"};
}

std::string TextAt(const JsonValue& record, const char* member) {
	return FromJson<std::optional<std::string>>(record[member]).value_or("");
}

std::int64_t ExpiryAfter(const JsonValue& seconds) {
	return seconds.AsInteger() > 0 ? DateTime::UtcNow().unixSeconds() + seconds.AsInteger() : 0;
}

bool IsOfDevice(const JsonValue& install, const Call& call) {
	return TextAt(install["device"], "gaid") == call.Parameter("gaid");
}

} // namespace

void LinkService::AddRoutes(Router& router) {
	router.AddPublic(
		"POST", "/deeplink", [this](const Call& call) { return Wrapped("deep_link", AddLink(call.Body())); });
	router.AddPublic("GET", "/deeplink/{id}",
		[this](const Call& call) { return Wrapped("deep_link", Stored(state.links, call.Argument("id"))); });
	router.AddPublic(
		"POST", "/install", [this](const Call& call) { return Wrapped("install", AddInstall(call.Body())); });
	router.AddPublic("GET", "/installs", [this](const Call& call) {
		auto installs = state.installs;
		std::erase_if(installs, [&](const JsonValue& install) { return !IsOfDevice(install, call); });
		return Wrapped("installs", ToJsonValue(installs));
	});
	router.AddPublic("DELETE", "/installs", [this](const Call& call) {
		std::erase_if(state.installs, [&](const JsonValue& install) { return IsOfDevice(install, call); });
		return ServerResponse{.status = 204};
	});
	router.AddPublic("POST", "/cross-promo/campaign",
		[this](const Call& call) { return Wrapped("campaign", AddCampaign(call.Body())); });
	router.AddPublic("POST", "/cross-promo/click-link",
		[this](const Call& call) { return Wrapped("click_link", AddClickLink(call.Body())); });
	router.AddPublic("GET", "/cross-promo/click-link/{id}",
		[this](const Call& call) { return Wrapped("click_link", Stored(state.clickLinks, call.Argument("id"))); });
}

void LinkService::AddSettings(JsonValue& settings, const std::string&) const {
	settings["DeepLinkConfig"]["domains"] = ToJsonValue(std::vector<std::string>{Domain});
}

JsonValue LinkService::AddLink(JsonValue request) {
	const std::string id = "L" + std::to_string(state.links.size() + 1);
	JsonValue link = request;
	link["short_id"] = id;
	link["creator_account_id"] = TextAt(request, "player_account_id");
	link["short_link"] = "https://" + TextAt(request, "domain") + "/" + id;
	link["expiration_timestamp"] = ExpiryAfter(request["seconds_to_expire"]);
	return state.links[id] = link;
}

JsonValue LinkService::AddCampaign(JsonValue request) {
	const std::string id = "campaign-" + std::to_string(state.campaigns.size() + 1);
	JsonValue campaign = request;
	campaign["id"] = id;
	campaign["mmp_click_url_template"] = TextAt(request, "mmp_click_url");
	campaign["mmp_view_url_template"] = TextAt(request, "mmp_view_url");
	campaign["timestamp"] = DateTime::UtcNow().unixSeconds();
	return state.campaigns[id] = campaign;
}

void LinkService::AddSample(const std::string& viewUrl) {
	if (!state.campaigns.empty()) return;
	JsonValue request;
	request["target_tenant_id"] = "other-game:production";
	request["mmp_view_url"] = viewUrl;
	AddCampaign(request);
}

JsonValue LinkService::AddClickLink(JsonValue request) {
	const JsonValue& campaign = Stored(state.campaigns, TextAt(request, "campaign_id"));
	const std::string id = "click-" + std::to_string(state.clickLinks.size() + 1);
	JsonValue link = request;
	link["id"] = id;
	for (const char* member : {"target_tenant_id", "source_tenant_id", "mmp_click_url", "mmp_view_url"})
		link[member] = TextAt(campaign, member);
	link["expires_at"] = ExpiryAfter(request["expires_in_seconds"]);
	link["short_url"] = std::string("https://") + Domain + "/" + id;
	return state.clickLinks[id] = link;
}

JsonValue LinkService::AddInstall(JsonValue request) {
	JsonValue install = request;
	install["Id"] = Guid::New().ToText();
	install["timestamp"] = DateTime::UtcNow().unixSeconds();
	for (const auto& [id, link] : std::as_const(state.clickLinks)) {
		if (TextAt(link, "target_tenant_id") == TextAt(request, "tenant_id") &&
			TextAt(link["source_device"], "gaid") == TextAt(request["device"], "gaid"))
			install["cross_promo_click_link"] = link;
	}
	return state.installs.emplace_back(install);
}

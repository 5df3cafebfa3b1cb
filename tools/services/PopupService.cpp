#include "services/PopupService.h"

#include "velmora/base/text/Format.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Files.h"

namespace {

ServerResponse ResponseWith(std::string_view name, JsonValue value) {
	JsonValue reply;
	reply[name] = std::move(value);
	return JsonResponse(reply);
}

// An event for each sample.
constexpr const char* SampleRules = R"({
	"triggers": [
		{"id": 1, "event_name": "sample_announcement", "rules": [{"id": 1, "action": {"id": 1}}]},
		{"id": 2, "event_name": "sample_personal", "rules": [{"id": 2, "action": {"id": 2}}]},
		{"id": 3, "event_name": "sample_decoy", "rules": [{"id": 3, "action": {"id": 3}}]}],
	"actions": [
		{"id": 1, "type": "liveops-popup", "payload": "{\"popupId\": \"announcement\"}"},
		{"id": 2, "type": "liveops-popup", "payload": "{\"popupId\": \"personal\"}"},
		{"id": 3, "type": "liveops-popup", "payload": "{\"popupId\": \"decoy\"}"}]
})";

JsonValue SampleProduct(const std::string& id) {
	JsonValue product;
	product["id"] = id;
	product["price"]["sku"] = id;
	return product;
}

} // namespace

void PopupService::AddRoutes(Router& router) {
	router.AddPublic("GET", "/api/v1/games/{game}/popups", std::bind_front(&PopupService::GetPopups, this));
	router.AddPublic("GET", "/api/v1/games/{game}/popups_tags",
		[this](const Call&) { return ResponseWith("tags", ToJsonValue(state.tags)); });
	router.AddPublic("GET", "/api/v1/games/{game}/offers", std::bind_front(&PopupService::GetOffers, this));
	router.AddPublic(
		"GET", "/api/v1/tenants/{tenant}/rules", [this](const Call&) { return JsonResponse(state.rules); });
	router.AddPublic("GET", "/popup-images/{name}", std::bind_front(&PopupService::GetImage, this));
}

void PopupService::AddSettings(JsonValue& settings, const std::string& url) const {
	for (const char* name : {"PopupUrl", "OffersUrl", "RemoteActionsUrl"}) settings["PopupOffers"][name] = url;
	settings["PopupOffers"]["OffersManagerApiToken"] = OffersToken;
}

ServerResponse PopupService::GetPopups(const Call& call) const {
	JsonValue popups = JsonValue::Array();
	for (const std::string& id : Split(call.Parameter("ids"), ", "))
		if (const JsonValue* popup = state.popups.Find(id)) popups.Add(*popup);
	return ResponseWith("popups", std::move(popups));
}

ServerResponse PopupService::GetOffers(const Call& call) const {
	if (call.Header("Authorization") != OffersToken) throw HttpError{401, "wrong token"};
	return ResponseWith("offers", ToJsonValue(state.offers));
}

ServerResponse PopupService::GetImage(const Call& call) const {
	const std::string* bytes = images.Find(call.Argument("name"));
	if (!bytes) throw HttpError{404, "no such image"};
	return {.status = 200, .body = *bytes};
}

void PopupService::AddSamples(const std::string& folder, const std::string& url) {
	std::vector<JsonValue> pictures;
	for (const std::string& path : Files::FilesIn(folder, "*.png", false)) {
		const std::string name = Files::NameOf(path);
		AddImage(name, Files::ReadAllBytes(path));
		JsonValue picture;
		picture["key"] = name;
		picture["templateKey"] = name;
		picture["url"] = url + "/popup-images/" + name;
		pictures.push_back(picture);
	}
	const auto add = [&](const std::string& id, const char* category, const std::vector<std::string>& products) {
		const std::string html = Files::ReadAllText(Files::Join(folder, id + ".html"));
		JsonValue popup;
		popup["id"] = id;
		popup["category"] = category;
		popup["html"] = html;
		popup["hashHtml"] = ToText(std::hash<std::string>()(html));
		for (const JsonValue& picture : pictures)
			if (html.contains(picture["key"].AsText())) popup["images"].Add(picture);
		popup["offers"] = JsonValue::Array();
		for (const std::string& product : products) popup["offers"].Add(SampleProduct(product));
		AddPopup(popup);
	};
	add("announcement", "CATEGORY_ANNOUNCEMENTS", {});
	add("personal", "CATEGORY_PERSONAL_OFFER", {"gems500"});
	add("decoy", "CATEGORY_DECOY_OFFER", {"gems100", "gems500", "gems1200"});
	if (!state.rules.Find("triggers")) SetRules(JsonValue::Parse(SampleRules));
}

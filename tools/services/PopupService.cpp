#include "services/PopupService.h"

#include "base/text/Text.h"

namespace {

ServerResponse ResponseWith(std::string_view name, JsonValue value) {
	JsonValue reply;
	reply[name] = std::move(value);
	return JsonResponse(reply);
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

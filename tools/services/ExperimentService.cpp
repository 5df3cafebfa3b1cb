/*
 * Hands out one stored configuration document to clients that send the generated password, and
 * records which experiments a tracking id reports. The settings carry the password next to the URL
 * it belongs to. Tests that the query marks as left get a negative version in a copy, so the
 * stored document stays the same for others.
 */
#include "services/ExperimentService.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/base/text/Text.h"

namespace {

// The query lists each test with every version that the client has seen. A negative version means that it has left the
// test.
bool HasLeft(const Call& call, const std::string& testName) {
	// Splits before decoding, so an encoded "&" doesn't break a pair. "abt%5Bred%5D=-2" becomes
	// "abt[red]=-2" and means that test "red" was left.
	return std::ranges::any_of(Split(call.query, "&"),
		[&](const std::string& pair) { return PercentDecoded(pair).starts_with("abt[" + testName + "]=-"); });
}

} // namespace

void ExperimentService::AddRoutes(Router& router) {
	router.AddPublic("GET", "/remote/config", std::bind_front(&ExperimentService::FetchDocument, this));
	router.AddPublic("POST", "/api/v1/experiments/trackings", std::bind_front(&ExperimentService::Track, this));
}

void ExperimentService::AddSettings(JsonValue& settings, const std::string& url) const {
	settings["Experiments"]["Url"] = url;
	for (const std::string stack : {"Production", "Staging"}) {
		settings["RemoteConfig"][stack + "Url"] = url + "/remote"; // "/config" is the playtest service's
		settings["RemoteConfig"][stack + "Password"] = password;
	}
}

std::vector<std::string> ExperimentService::TrackedSlugs(const std::string& trackingId) const {
	const auto slugs = state.slugsByTrackingId.ValueOr(trackingId, {});
	return {slugs.begin(), slugs.end()};
}

ServerResponse ExperimentService::FetchDocument(const Call& call) const {
	if (call.Header("Authorization") != "Basic " + ToBase64("rcuser:" + password))
		throw HttpError{401, "wrong password"};
	JsonValue document = state.document;
	if (JsonValue* section = document.Find("VQZABTests")) {
		for (JsonValue& test : (*section)["tests"].Items()) {
			// Taking abs first keeps a version that is already negative from turning positive:
			// both 3 and -3 give -3.
			if (HasLeft(call, test["name"].AsText())) test["version"] = -std::abs(test["version"].AsInteger());
		}
	}
	return JsonResponse(document);
}

ServerResponse ExperimentService::Track(const Call& call) {
	const JsonValue body = call.Body();
	// A new report replaces the earlier list for the same tracking id instead of adding to it.
	state.slugsByTrackingId.Set(body["tracking_id"].AsText(), FromJson<Array<std::string>>(body["experiment_slugs"]));
	return JsonResponse(JsonValue::Object());
}

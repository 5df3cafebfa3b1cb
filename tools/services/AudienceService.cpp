/*
 * Answers evaluation requests by testing the attributes in the body against each stored segment,
 * in list order. Nothing is written back, so a request leaves the segments as they were. The
 * settings point both environments' audience URL at the same server.
 */
#include "services/AudienceService.h"

namespace {

// Conditions combine with a logical and, so a segment without any fits whatever attributes are
// sent.
bool Fits(const LocalSegment& segment, const JsonValue& attributes) {
	for (const auto& [name, value] : segment.conditions) {
		if (attributes[name] != value) return false;
	}
	return true;
}

} // namespace

void AudienceService::AddRoutes(Router& router) {
	router.AddPublic("POST", "/api/v1/segments/evaluate", std::bind_front(&AudienceService::Evaluate, this));
}

void AudienceService::AddSettings(JsonValue& settings, const std::string& url) const {
	for (const char* name : {"ProductionUrl", "StagingUrl"}) settings["Audience"][name] = url;
}

ServerResponse AudienceService::Evaluate(const Call& call) const {
	if (!call.Header("Authorization").starts_with("keypair ")) throw HttpError{401, "no key pair"};
	const JsonValue body = call.Body();
	if (!body["attributes"].IsObject()) throw HttpError{400, "no attributes"};
	JsonValue reply;
	JsonValue& segments = reply["segments"] = JsonValue::Array();
	for (const LocalSegment& segment : state) {
		if (!Fits(segment, body["attributes"])) continue;
		JsonValue& entry = segments.Add({});
		entry["id"] = segment.id;
		entry["is_default"] = segment.conditions.empty();
	}
	return JsonResponse(reply);
}

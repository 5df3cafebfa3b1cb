#include "services/MailService.h"

namespace {

constexpr const char* News = R"([{"id": "welcome", "type": "news", "releaseEpoch": 1700000000, "title": "Welcome",
	"message": "Thank you for playing.", "values": {"banner": "sunrise"}}])";

} // namespace

void MailService::AddRoutes(Router& router) {
	router.AddPublic("GET", "/public/{project}/news", [](const Call&) { return JsonResponse(JsonValue::Parse(News)); });
	router.Add("GET", "/games/{project}/players/{player}/claims", [this](const Call& call) {
		JsonValue body;
		body["claims"] = ToJsonValue(ClaimsOf(call));
		return JsonResponse(body);
	});
	router.Add("PUT", "/games/{project}/players/{player}/claims/{claim}/claim",
		[this](const Call& call) { return MarkAsClaimed(call); });
	router.Add(
		"POST", "/v2/games/{project}/players/{player}/claims", [this](const Call& call) { return AddClaim(call); });
}

std::vector<JsonValue>& MailService::ClaimsOf(const Call& call) {
	call.RequireOwn(call.Argument("player"));
	return state[call.playerId];
}

ServerResponse MailService::AddClaim(const Call& call) {
	auto& claims = ClaimsOf(call);
	JsonValue claim = call.Body()["claim"];
	claim["id"] = "claim-" + std::to_string(claims.size() + 1);
	claim["type"] = "grant";
	claim["claimed"] = false;
	claims.push_back(claim);
	JsonValue body;
	body["successfulClaims"] = ToJsonValue(std::vector{claim});
	return JsonResponse(body);
}

ServerResponse MailService::MarkAsClaimed(const Call& call) {
	for (JsonValue& claim : ClaimsOf(call)) {
		if (FromJson<std::string>(claim["id"]) != call.Argument("claim")) continue;
		const bool wasClaimed = FromJson<bool>(claim["claimed"]);
		claim["claimed"] = true;
		JsonValue body;
		body["success"] = !wasClaimed;
		if (wasClaimed) body["message"] = "already claimed";
		return JsonResponse(body);
	}
	throw HttpError{404, "no such claim"};
}

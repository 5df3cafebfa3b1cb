/*
 * Returns the configuration scopes that a request names, copied from the stored map into one reply
 * object. An empty list of names gets a 400 with the prepared status as its body. Fetching changes
 * no state.
 */
#include "services/ConfigurationService.h"

#include "velmora/base/text/Text.h"

namespace {

// In the form of google.rpc.Status.
constexpr std::string_view NoScopesStatus = R"({"code": 3, "message": "no scopes were named", "details": [{
	"@type": "type.googleapis.com/google.rpc.BadRequest",
	"fieldViolations": [{"field": "configurationScopes", "description": "is required"}]}]})";

} // namespace

// Public: the first fetch goes out before the player has been authenticated.
void ConfigurationService::AddRoutes(Router& router) {
	router.AddPublic("GET", "/v1/configurations", std::bind_front(&ConfigurationService::Fetch, this));
}

ServerResponse ConfigurationService::Fetch(const Call& call) const {
	const std::string names = call.Parameter("configurationScopes");
	if (names.empty()) return JsonResponse(JsonValue::Parse(NoScopesStatus), 400);
	JsonValue reply;
	JsonValue& configurations = reply["configurations"] = JsonValue::Object();
	for (const std::string& name : Split(names, ", ")) {
		// Unknown names are left out without an error, so asking for unknown scopes alone gives an
		// empty object.
		if (const JsonValue* scope = state.Find(name)) configurations[name] = *scope;
	}
	return JsonResponse(reply);
}

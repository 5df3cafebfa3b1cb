#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

// The configuration service: scopes by name, the same for every player. To try a balance change by hand, put the scope
// under "configuration" in the state file of ./services.
class ConfigurationService : public StatefulService<OrderedMap<std::string, JsonValue>> {
public:
	// The platform asks for this scope at every start.
	ConfigurationService() { SetScope("client-config", JsonValue::Object()); }

	void AddRoutes(Router& router) override;
	bool HasScope(const std::string& name) const { return state.Contains(name); }
	void SetScope(const std::string& name, JsonValue scope) { state.Set(name, std::move(scope)); }

private:
	ServerResponse Fetch(const Call& call) const;
};

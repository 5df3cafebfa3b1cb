#pragma once

#include "services/LocalService.h"

// The metrics collector. It keeps the latest export, which shows in the state file of ./services.
class CollectorService : public StatefulService<JsonValue> {
public:
	void AddRoutes(Router& router) override {
		router.AddPublic("POST", "/v1/metrics", [this](const Call& call) {
			state = call.Body();
			return JsonResponse(JsonValue::Object());
		});
	}

	// A different host name than the other services have, because requests to the collector's host are not measured and
	// carry no token.
	void AddSettings(JsonValue& settings, const std::string&) const override {
		settings["ServiceHosts"]["Telemetry"] = "localhost";
	}
};

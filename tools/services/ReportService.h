#pragma once

#include "services/LocalService.h"

// The trust and safety service: it keeps every report and numbers them.
class ReportService : public StatefulService<std::vector<JsonValue>> {
public:
	void AddRoutes(Router& router) override {
		for (const std::string kind : {"player", "clan", "chat-message"})
			router.Add("POST", "/user-report/" + kind, [this](const Call& call) { return File(call); });
	}

private:
	ServerResponse File(const Call& call) {
		const JsonValue report = call.Body();
		call.RequireOwn(FromJson<std::string>(report["account_id"]));
		state.push_back(report);
		return JsonResponse(OrderedMap<std::string, std::string>{{"report_id", std::to_string(state.size())}});
	}
};

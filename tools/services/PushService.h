#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

// The push notification service. It stores the latest device registration of each account and sends nothing.
class PushService : public StatefulService<OrderedMap<std::string, JsonValue>> {
public:
	void AddRoutes(Router& router) override {
		router.Add("POST", "/apps/{game}/notifiers/{notifier}/device", [this](const Call& call) {
			state.Set(call.playerId, call.Body());
			return JsonResponse(JsonValue::Object());
		});
	}
};

#include "services/JourneyService.h"

#include "velmora/base/text/Text.h"

#include <algorithm>

void JourneyService::AddRoutes(Router& router) {
	const auto add = [&router](const char* method, const std::string& route, Router::Handler handler) {
		router.AddPublic(method, "/api/v1" + route, [handler](const Call& call) {
			if (!call.Header("Authorization").starts_with("Basic ")) throw HttpError{401, "no API token"};
			return handler(call);
		});
	};
	add("GET", "/journeys/configs", [this](const Call& call) { return Configs(call); });
	add("GET", "/player/{id}/journeys",
		[this](const Call& call) { return JsonResponse(StateOf(call.Argument("id"))); });
	add("PATCH", "/player/{id}/data", [this](const Call& call) {
		const JsonValue body = call.Body();
		for (const auto& [name, value] : body["data"].members()) players[call.Argument("id")].data[name] = value;
		return ServerResponse{.status = 204};
	});
	add("POST", "/evaluate/{event}/sync", [this](const Call& call) { return Evaluate(call); });
	add("PATCH", "/journey-instances/progress/{action}", [this](const Call& call) { return Confirm(call); });
}

const JourneyService::Step* JourneyService::CurrentStep(const Progress& progress) const {
	return progress.stepIndex < steps.size() ? &steps[progress.stepIndex] : nullptr;
}

JsonValue JourneyService::StateOf(const std::string& playerId) {
	const Progress& progress = players[playerId];
	const Step* step = CurrentStep(progress);
	JsonValue state = JsonValue::Parse(R"({"events": [], "actions": []})");
	const auto addAction = [&state](const Step& source) {
		JsonValue action;
		action["actionId"] = source.actionId;
		action["actionType"] = source.actionType;
		action["payload"] = source.payload;
		action["execute"] = true;
		state["actions"].Add(action);
	};
	if (step) state["events"].Add(step->eventName);
	if (step && progress.isTriggered) addAction(*step);
	for (const Step& each : offered) addAction(each);
	JsonValue instance;
	instance["journeyId"] = JourneyId;
	instance["state"] = step ? "STATE_PART_OF" : "STATE_FINISHED";
	instance["currentStepIndex"] = progress.stepIndex;
	state["instanceStates"].Add(instance);
	return state;
}

ServerResponse JourneyService::Evaluate(const Call& call) {
	const auto playerId = FromJson<std::string>(call.Body()["player_id"]);
	Progress& progress = players[playerId];
	const Step* step = CurrentStep(progress);
	if (step && step->eventName == call.Argument("event")) progress.isTriggered = true;
	return JsonResponse(StateOf(playerId));
}

ServerResponse JourneyService::Confirm(const Call& call) {
	if (std::erase_if(offered, [&](const Step& each) { return each.actionId == call.Argument("action"); }) > 0)
		return JsonResponse(call.Body());
	Progress& progress = players[FromJson<std::string>(call.Body()["player_id"])];
	const Step* step = CurrentStep(progress);
	if (!step || step->actionId != call.Argument("action")) throw HttpError{404, "no such action"};
	++progress.stepIndex;
	progress.isTriggered = false;
	return JsonResponse(call.Body());
}

ServerResponse JourneyService::Configs(const Call& call) const {
	JsonValue body = JsonValue::Parse(R"({"journeyConfigs": []})");
	if (std::ranges::count(Split(call.Parameter("journey_ids"), ", "), JourneyId) == 0) return JsonResponse(body);

	JsonValue config;
	config["journeyId"] = JourneyId;
	for (const Step& step : steps) {
		JsonValue described;
		described["triggerEventName"] = step.eventName;
		config["steps"].Add(described);
	}
	body["journeyConfigs"].Add(config);
	return JsonResponse(body);
}

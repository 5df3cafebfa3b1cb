#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

// The journey service, with one journey that is the same for everybody. Each step waits for an event and then offers an
// action until the player confirms it. There are no conditions or counters, and any API token is accepted.
class JourneyService : public LocalService {
public:
	static constexpr char JourneyId[] = "journey-1";

	// One step of the journey: the event that triggers it and the action that it then offers.
	struct Step {
		std::string eventName;
		std::string actionId;
		std::string actionType;
		std::string payload;
	};
	// One player's position in the journey, and the data that their client has sent.
	struct Progress {
		std::size_t stepIndex = 0;
		bool isTriggered = false;
		JsonValue data;
	};

	void AddRoutes(Router& router) override;
	// The body of the state route's response, which is also what a game server would push.
	JsonValue StateOf(const std::string& playerId);

	std::vector<Step> steps;
	std::vector<Step> offered; // further actions, at any time, until they are confirmed
	OrderedMap<std::string, Progress> players;

private:
	const Step* CurrentStep(const Progress& progress) const;
	ServerResponse Evaluate(const Call& call);
	ServerResponse Confirm(const Call& call);
	ServerResponse Configs(const Call& call) const;
};

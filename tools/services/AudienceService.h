#pragma once

#include "services/LocalService.h"
#include "velmora/base/collections/OrderedMap.h"

// An audience segment and the rule that selects its players.
struct LocalSegment {
	std::int64_t id = 0;
	// The values that a player's attributes must have. Without any, this is the default segment.
	OrderedMap<std::string, JsonValue> conditions;

	void List(Members& m) { m("id", id)("conditions", conditions); }
};

// The live-ops evaluation service: returns the segments that match a player's attributes. Any key pair is accepted.
class AudienceService : public StatefulService<std::vector<LocalSegment>> {
public:
	void AddRoutes(Router& router) override;
	void AddSettings(JsonValue& settings, const std::string& url) const override;
	void AddSegment(LocalSegment segment) { state.push_back(std::move(segment)); }

private:
	ServerResponse Evaluate(const Call& call) const;
};

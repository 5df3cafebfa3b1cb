#pragma once

#include "base/collections/OrderedMap.h"
#include "services/LocalService.h"

struct LocalSegment {
	std::int64_t id = 0;
	// The values that a player's attributes must have. Without any, this is the default segment.
	OrderedMap<std::string, JsonValue> conditions;

	void List(Members& m) { m("id", id)("conditions", conditions); }
};

// The live-ops evaluation service: tells which segments a player's attributes fit. Any key pair is good enough.
class AudienceService : public StatefulService<std::vector<LocalSegment>> {
public:
	void AddRoutes(Router& router) override;
	void AddSettings(JsonValue& settings, const std::string& url) const override;
	void AddSegment(LocalSegment segment) { state.push_back(std::move(segment)); }

private:
	ServerResponse Evaluate(const Call& call) const;
};

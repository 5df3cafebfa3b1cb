#pragma once

#include "velmora/base/records/Members.h"

#include <optional>
#include <string>

namespace velmora {

struct SegXPTracking {
	std::string trackingKey;
	std::string trackingValue;

	void List(Members& m) { m("trackingKey", trackingKey)("trackingValue", trackingValue); }
};

// An A/B test and the player's group in it.
struct ABTestTest {
	std::string name;
	std::string group;
	std::int32_t version = 0;
	std::string state;
	bool isSegxpExperiment = false;

	void List(Members& m) {
		m("name", name)("group", group)("version", version)("state", state)("isSegxpExperiment", isSegxpExperiment);
	}

	bool isFinished() const { return state == "finished"; }
	bool isTrackable() const { return state != "noanalytics" && !isFinished() && version > 0; }
	std::string formattedGroup() const { return group.empty() ? "(undef)" : group; }
	// Removes the player from the test permanently, which a negative version marks.
	void Burn() {
		if (version >= 1) version = -version;
	}
	std::string ToText() const { return name + ":" + std::to_string(version) + "=" + formattedGroup(); }
};

struct ABTestConfig {
	std::optional<std::vector<ABTestTest>> tests; // empty when the configuration does not mention tests
	std::optional<SegXPTracking> segXPTracking;

	void List(Members& m) { m("tests", tests)("SegXPTracking", segXPTracking); }
};

} // namespace velmora

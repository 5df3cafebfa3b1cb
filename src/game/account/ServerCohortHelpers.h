#pragma once

#include "game/campaign/AreaIndex.h"
#include "velmora/base/time/DateTime.h"

namespace critters {

// Assigns players to cohorts for the weekly leaderboards, depending on their progress. A player keeps the first cohort.
class ServerCohortHelpers {
public:
	static DateTime PickServerCohort(const AreaIndex& highestAchievedStage);
	// The id of the cohort's leaderboards: the Sunday on or before its date, for example 20250112.
	static std::string PickServerId(const AreaIndex& highestAchievedStage);
	static std::string ServerIdOf(DateTime cohort);
};

} // namespace critters

#pragma once

#include "base/time/DateTime.h"
#include "game/campaign/AreaIndex.h"

// Groups players for the weekly leaderboards by how far they have come. A player keeps the group chosen first.
class ServerCohortHelpers {
public:
	static DateTime PickServerCohort(const AreaIndex& highestAchievedStage);
	// Names the leaderboards of the group: the Sunday on or before its date, as 20250112.
	static std::string PickServerId(const AreaIndex& highestAchievedStage);
	static std::string ServerIdOf(DateTime cohort);
};

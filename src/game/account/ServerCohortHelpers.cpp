#include "game/account/ServerCohortHelpers.h"

#include "game/rules/AppDateTime.h"

namespace critters {

namespace {

// Area 3 is missing here, so it uses the last value. It looks like an error, but existing leaderboards rely on it.
int WeeksBack(std::int32_t area) {
	switch (area) {
	case 0:
	case 1:
	case 2: return 0;
	case 4:
	case 5: return 1;
	case 6:
	case 7: return 2;
	case 8:
	case 9: return 3;
	default: return 4;
	}
}

} // namespace

DateTime ServerCohortHelpers::PickServerCohort(const AreaIndex& highestAchievedStage) {
	const DateTime base(2025, 1, 1);
	switch (highestAchievedStage.difficulty) {
	case 0: return AppDateTime::UtcNow().AddDays(-7 * WeeksBack(highestAchievedStage.area));
	case 1: return base.AddDays(21);
	case 2: return base.AddDays(14);
	case 3: return base.AddDays(7);
	default: return base;
	}
}

std::string ServerCohortHelpers::PickServerId(const AreaIndex& highestAchievedStage) {
	return ServerIdOf(PickServerCohort(highestAchievedStage));
}

std::string ServerCohortHelpers::ServerIdOf(DateTime cohort) {
	return cohort.AddDays(-static_cast<int>(cohort.dayOfWeek())).ToText(DateForm::CompactDay);
}

} // namespace critters

#include "game/pacing/Tamer.h"

#include <gtest/gtest.h>

namespace {

std::uint64_t NumberFromEnvironment(const char* name, std::uint64_t otherwise) {
	const char* text = std::getenv(name);
	return text ? std::stoull(text) : otherwise;
}

// The first land's bosses, then the last one of each land.
void PrintMilestones(const Tamer& tamer) {
	std::puts("boss      day  minutes  lost    power  party");
	int lost = 0;
	for (const Tamer::Milestone& each : tamer.milestones) {
		lost += each.lostBossFights;
		if (each.stage >= AreaIndex(0, 1, 0) && each.stage.level != AreaIndex::LastLevel &&
			&each != &tamer.milestones.back())
			continue;
		std::printf("%-8s %4d %8.1f %5d %8.0f  %s\n", each.stage.ToAnalyticsString().c_str(), each.day, each.minutes,
			std::exchange(lost, 0), each.partyPower, each.party.c_str());
	}
}

} // namespace

// PACING_DAYS=n ends earlier, PACING_SEED=n plays another game. Optimised, it takes minutes instead of hours:
// PRESET=play ./test game/pacing long
TEST(PacingLong, TheWholeCampaign) {
	Tamer tamer(NumberFromEnvironment("PACING_SEED", 1));
	const AreaIndex last(AreaIndex::LastDifficulty, AreaIndex::LastArea, AreaIndex::LastLevel);
	EXPECT_NO_THROW(tamer.PlayUntilBeaten(last, static_cast<int>(NumberFromEnvironment("PACING_DAYS", 200))));
	PrintMilestones(tamer);
	std::printf("first egg: %.1f min\n", tamer.minutesToFirstEgg.value_or(0));
	EXPECT_EQ(tamer.restartReason, "");
	EXPECT_EQ(tamer.Failures(), "");
}

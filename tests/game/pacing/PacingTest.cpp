#include "game/pacing/Tamer.h"

#include <gtest/gtest.h>

namespace {

std::uint64_t NumberFromEnvironment(const char* name, std::uint64_t otherwise) {
	const char* text = std::getenv(name);
	return text ? std::stoull(text) : otherwise;
}

void Print(const Tamer::Milestone& beaten) {
	std::printf("%-7s day %3d %7.1f min, held %4.1f days, lost %3d bosses %3d waves, power %6.0f, %s\n",
		beaten.stage.ToAnalyticsString().c_str(), beaten.day, beaten.minutes, beaten.daysHeld, beaten.lostBossFights,
		beaten.lostWaves, beaten.partyPower, beaten.party.c_str());
	std::fflush(stdout);
}

// Day 0 when that boss still stands.
Tamer::Milestone MilestoneOf(const Tamer& tamer, AreaIndex stage) {
	const auto found = std::ranges::find(tamer.milestones, stage, &Tamer::Milestone::stage);
	return found != tamer.milestones.end() ? *found : Tamer::Milestone{};
}

} // namespace

TEST(Pacing, TheFirstLandFallsWithinAQuarterOfAnHourWithoutADefeat) {
	Tamer tamer(1);
	tamer.PlayUntilBeaten({0, 0, AreaIndex::LastLevel}, 1);
	ASSERT_EQ(tamer.milestones.size(), 7u);
	EXPECT_LT(tamer.milestones.front().minutes, 1.5);
	EXPECT_LT(tamer.minutesToFirstEgg.value(), 8);
	EXPECT_LT(tamer.milestones.back().minutes, 15);
	EXPECT_EQ(tamer.defeats, 0);
	EXPECT_FALSE(tamer.HasLogged("error: ") || tamer.HasLogged("exception: ")) << tamer.Failures();
}

// Prints each boss as it falls. PACING_SEED=n plays another game; content/data/README.md tells how to run it.
TEST(PacingLong, EachHelpingEndsWithinAThirdOfItsDay) {
	constexpr int PlannedDays[] = {10, 31, 66, 123};
	Tamer tamer(NumberFromEnvironment("PACING_SEED", 1));
	tamer.onMilestone = &Print;
	tamer.PlayUntilBeaten({AreaIndex::LastDifficulty, AreaIndex::LastArea, AreaIndex::LastLevel}, (int)NumberFromEnvironment("PACING_DAYS", 165));
	for (const auto& [purpose, coins] : tamer.coinsSpent) std::printf("coins for %s: %ld\n", purpose.c_str(), coins);
	for (int helping = 0; helping <= AreaIndex::LastDifficulty; ++helping) {
		const int day = MilestoneOf(tamer, {helping, AreaIndex::LastArea, AreaIndex::LastLevel}).day;
		EXPECT_NEAR(day, PlannedDays[helping], PlannedDays[helping] / 3.0) << "helping " << helping + 1;
	}
	EXPECT_EQ(tamer.restartReason, "");
	EXPECT_FALSE(tamer.HasLogged("error: ") || tamer.HasLogged("exception: ")) << tamer.Failures();
}

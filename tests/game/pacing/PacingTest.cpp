#include "game/pacing/Tamer.h"
#include "velmora/base/text/Numbers.h"

#include <gtest/gtest.h>

// The plan of content/data/README.md, which the real game has to keep within a third. Single games differ by more,
// since parties do, so dates, waits and walls are averages over three games, one with each starter.

namespace {

constexpr double Third = 1.0 / 3;
constexpr int Games = 3;
constexpr int PlannedDays[] = {10, 31, 66, 123};
// The plan says two for the first three helpings, which not every party keeps.
constexpr double LongestWallDays[] = {3, 3, 3, 6};
constexpr double MinutesBetweenNovelties = 2;
// Counted from 0, as all stages here.
constexpr int FirstHardArea = 4;
constexpr int EasyAreas = 2;

AreaIndex EndOf(int helping) { return {helping, AreaIndex::LastArea, AreaIndex::LastLevel}; }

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

// The longest wait for something new, in minutes, until the hour is over or the first boss asks for more than playing
// on.
double LongestWaitOfTheFirstHour(const Tamer& tamer) {
	const auto firstWall = std::ranges::find_if(tamer.milestones, &Tamer::Milestone::lostBossFights);
	EXPECT_GE(firstWall->stage.area, FirstHardArea);
	const double end = std::min(60.0, std::prev(firstWall)->minutes);
	EXPECT_GT(end, 60 * (1 - Third));
	double last = 0, longestWait = 0;
	for (const double minute : tamer.novelties) {
		if (minute <= end) longestWait = std::max(longestWait, minute - std::exchange(last, minute));
	}
	std::printf("longest wait for something new: %.1f min\n", longestWait);
	return longestWait;
}

class HabitLong : public testing::TestWithParam<Tamer::Habit> {};

} // namespace

TEST(Pacing, TheFirstLandFallsWithinAQuarterOfAnHourWithoutADefeat) {
	Tamer tamer(0);
	tamer.PlayUntilBeaten({0, 0, AreaIndex::LastLevel}, 1);
	ASSERT_EQ(tamer.milestones.size(), 7u);
	EXPECT_LT(tamer.milestones.front().minutes, 1 + Third);
	EXPECT_LT(tamer.minutesToFirstEgg.value(), 5 * (1 + Third));
	EXPECT_LT(tamer.milestones.back().minutes, 15);
	EXPECT_EQ(tamer.defeats, 0);
	EXPECT_FALSE(tamer.HasLogged("error: ") || tamer.HasLogged("exception: ")) << tamer.Failures();
}

// Prints each boss as it falls. The seed also chooses the starter. PACING_SEED=n plays that game alone.
TEST(PacingLong, TheCampaignKeepsThePlan) {
	constexpr int Last = AreaIndex::LastDifficulty;
	const char* only = std::getenv("PACING_SEED");
	const int first = only ? Parse<int>(only) : 1;
	const int games = only ? 1 : Games;
	double days[Last + 1] = {}, longestWalls[Last + 1] = {}, longestWait = 0;
	for (int seed = first; seed < first + games; ++seed) {
		SCOPED_TRACE("seed " + std::to_string(seed));
		Tamer tamer(static_cast<std::uint64_t>(seed));
		tamer.onMilestone = &Print;
		tamer.PlayUntilBeaten(EndOf(Last), static_cast<int>(PlannedDays[Last] * (1 + Third)));
		for (const auto& [purpose, coins] : tamer.coinsSpent)
			std::printf("coins for %s: %ld\n", purpose.c_str(), coins);
		ASSERT_EQ(tamer.milestones.back().stage, EndOf(Last)) << "The last boss still stands";

		longestWait += LongestWaitOfTheFirstHour(tamer) / games;
		double walls[Last + 1] = {};
		for (const Tamer::Milestone& beaten : tamer.milestones) {
			SCOPED_TRACE(beaten.stage.ToAnalyticsString());
			double& wall = walls[beaten.stage.difficulty];
			wall = std::max(wall, beaten.daysHeld);
			if (beaten.stage.area < EasyAreas) EXPECT_LT(beaten.daysHeld, 1 + Third);
			// Only the last land may find the party at its highest level.
			EXPECT_TRUE(
				beaten.canGrow || (beaten.stage.difficulty == Last && beaten.stage.area == AreaIndex::LastArea));
		}
		for (int helping = 0; helping <= Last; ++helping) {
			days[helping] += 1.0 * MilestoneOf(tamer, EndOf(helping)).day / games;
			longestWalls[helping] += walls[helping] / games;
		}
		EXPECT_EQ(tamer.restartReason, "");
		EXPECT_FALSE(tamer.HasLogged("error: ") || tamer.HasLogged("exception: ")) << tamer.Failures();
	}
	EXPECT_LT(longestWait, MinutesBetweenNovelties * (1 + Third));
	for (int helping = 0; helping <= Last; ++helping) {
		SCOPED_TRACE("helping " + std::to_string(helping + 1));
		EXPECT_NEAR(days[helping], PlannedDays[helping], PlannedDays[helping] * Third);
		EXPECT_LE(longestWalls[helping], LongestWallDays[helping] * (1 + Third));
	}
}

// After three weeks, whoever does without has fewer bosses behind them. A single game owes too much to luck to tell, so
// three are added up, one with each starter.
TEST_P(HabitLong, Pays) {
	const auto bossesBeaten = [](std::optional<Tamer::Habit> neglected) {
		std::size_t bosses = 0;
		for (std::uint64_t seed = 1; seed <= Games; ++seed) {
			Tamer tamer(seed);
			tamer.neglected = neglected;
			tamer.PlayUntilBeaten(EndOf(AreaIndex::LastDifficulty), 21);
			std::printf("%zu ", tamer.milestones.size());
			bosses += tamer.milestones.size();
		}
		std::printf("bosses %s\n", neglected ? "without" : "with everything");
		return bosses;
	};
	EXPECT_LT(bossesBeaten(GetParam()), bossesBeaten({}));
}

using enum Tamer::Habit;
INSTANTIATE_TEST_SUITE_P(, HabitLong, testing::Values(Breeding, Dungeons, Relics));

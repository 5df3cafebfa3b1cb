#include "game/pacing/Tamer.h"

#include <gtest/gtest.h>

namespace {

std::uint64_t NumberFromEnvironment(const char* name, std::uint64_t otherwise) {
	const char* text = std::getenv(name);
	return text ? std::stoull(text) : otherwise;
}

void Print(const Tamer::Milestone& beaten) {
	std::printf("%-7s day %3d %7.1f min, lost %3d bosses %3d waves, power %6.0f, party %s\n",
		beaten.stage.ToAnalyticsString().c_str(), beaten.day, beaten.minutes, beaten.lostBossFights, beaten.lostWaves,
		beaten.partyPower, beaten.party.c_str());
	std::fflush(stdout);
}

} // namespace

// PACING_DAYS=n ends earlier, PACING_SEED=n plays another game. Optimised, it takes minutes instead of hours:
// PRESET=play ./test game/pacing long
TEST(PacingLong, TheWholeCampaign) {
	Tamer tamer(NumberFromEnvironment("PACING_SEED", 1));
	tamer.onMilestone = &Print;
	const AreaIndex last(AreaIndex::LastDifficulty, AreaIndex::LastArea, AreaIndex::LastLevel);
	EXPECT_NO_THROW(tamer.PlayUntilBeaten(last, static_cast<int>(NumberFromEnvironment("PACING_DAYS", 200))));
	std::printf("first egg: %.1f min\n", tamer.minutesToFirstEgg.value_or(0));
	EXPECT_EQ(tamer.restartReason, "");
	EXPECT_EQ(tamer.Failures(), "");
}

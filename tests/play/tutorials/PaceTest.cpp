#include "game/battle/simulation/GameplaySimulator.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/AppDateTime.h"
#include "game/tutorials/ITutorialReader.h"
#include "kit/TutorialBot.h"

#include <gtest/gtest.h>

// The pace of the first lands for a player who follows the hand, doubles the speed and does nothing else. Each goal
// of content/data/README.md has to be kept within a third.

class FirstHourPaceLong : public testing::TestWithParam<int> {};

TEST_P(FirstHourPaceLong, SomethingNewComesEveryTwoMinutes) {
	constexpr double Tolerance = 4.0 / 3;
	TutorialBot bot("pace");
	TestPlayer& player = bot.player;
	bot.Begin(GetParam());
	const DateTime start = AppDateTime::UtcNow();
	const auto minutes = [&] { return (AppDateTime::UtcNow() - start).totalSeconds() / 60; };
	const auto stage = [&] { return player.Get<IPlayerCacheReader>().highestAchievedStage(); };

	// A boss falls, a friend joins or a lesson goes on.
	const auto progress = [&] { return std::tuple(stage(), player.Get<IRosterReader>().rosterSize(), bot.steps); };
	auto seen = progress();
	double lastNovelty = 0, longestWait = 0;
	std::optional<double> firstWin, firstEgg;
	const auto watch = [&] {
		if (GameplaySimulator::speed() == 1 && bot.IsFree() &&
			player.Get<FeaturesUnlockService>().IsFeatureUnlocked(FeatureType::SpeedButton))
			bot.TryTap("SpeedUpButtonView");
		if (!firstWin && stage() > AreaIndex{}) firstWin = minutes();
		if (!firstEgg && player.Get<ITutorialReader>().freeBreeded()) firstEgg = minutes();
		longestWait = std::max(longestWait, minutes() - lastNovelty);
		if (const auto now = progress(); std::exchange(seen, now) != now) lastNovelty = minutes();
		return bot.HasFinished("ReachedArea3");
	};
	bot.PlayUntil("the end of the lessons", watch, 3600);

	std::printf("first win %.1f min, first egg %.1f min, longest wait %.1f min, %s after %.0f min\n", firstWin.value(),
		firstEgg.value(), longestWait, stage().ToAnalyticsString().c_str(), minutes());
	EXPECT_LT(firstWin.value(), 1 * Tolerance);
	EXPECT_NEAR(firstEgg.value(), 5, 5.0 / 3);
	EXPECT_LT(longestWait, 2 * Tolerance);
}
INSTANTIATE_TEST_SUITE_P(, FirstHourPaceLong, testing::Values(1, 2, 3));

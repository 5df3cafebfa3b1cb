#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/tutorials/ITutorialReader.h"
#include "kit/TestClock.h"
#include "kit/TutorialBot.h"
#include "play/tutorials/Flows.h"

#include <gtest/gtest.h>

TEST(FirstHour, GoesOnAfterQuitsAndKillsInTheMiddleOfLessons) {
	// More steps than the early lessons have, so that one which starts over can end.
	constexpr int Interval = 9;
	TutorialBot bot("quit");
	bot.Begin(3);
	bot.beforeStep = [&bot, next = 4, kills = true]() mutable {
		if (bot.steps < next) return false;
		next = bot.steps + Interval;
		std::exchange(kills, !kills) ? bot.player.Kill() : bot.player.Quit();
		bot.Begin(3);
		return true;
	};
	bot.Finish("XpConsumable");
	EXPECT_TRUE(bot.player.Get<ITutorialReader>().freeBreeded());
	bot.PlayUntilFree();
}

TEST(FirstHour, QuittingWhileTheFirstBossFallsKeepsTheVictoryAndItsCheer) {
	TutorialBot bot("victory");
	bot.Begin();
	bot.PlayUntil("the victory", [&] {
		WeakenEnemies();
		return bot.player.Get<IGameplayReader>().onVictoryBinder().value() == BattleType::Boss;
	});
	ASSERT_EQ(bot.player.Get<IPlayerCacheReader>().highestAchievedStage().level, 0) << "it is still being shown";
	bot.player.Reopen();
	bot.player.WaitForText("Bonk!");
}

namespace {

enum class Flow { New, Classic };
enum class Ending { Killed, Quit };
constexpr int Shares = 4;

// What the game would leave behind if it ended before that step.
struct Interruption {
	int step;
	DateTime time;
	DiskImage disk;
};

// One play notes the files before each of its steps. The game is then started on each of these snapshots and played to
// its end. The steps are shared among several tests, which can run side by side.
class InterruptedLong : public testing::TestWithParam<std::tuple<Flow, Ending, int>> {
protected:
	void FinishFlow() { flow == Flow::New ? FinishNewFlow(bot) : FinishClassicFlow(bot); }

	std::vector<Interruption> RecordInterruptions() {
		std::vector<Interruption> interruptions;
		bot.beforeStep = [&] {
			// Going to the background saves as quitting does, and this play can go on.
			if (ending == Ending::Quit) bot.player.Pause();
			DiskImage disk = bot.player.ReadDisk();
			if (interruptions.empty() || interruptions.back().disk != disk)
				interruptions.push_back({bot.steps, bot.player.clock().now, std::move(disk)});
			if (ending == Ending::Quit) bot.player.Resume();
			return false;
		};
		bot.Begin(1, flow == Flow::New ? TestPlayer::Prepare() : ChooseClassicFlow);
		FinishFlow();
		bot.beforeStep = nullptr;
		return interruptions;
	}

	const Flow flow = std::get<Flow>(GetParam());
	const Ending ending = std::get<Ending>(GetParam());
	const std::size_t share = static_cast<std::size_t>(std::get<int>(GetParam()));
	TutorialBot bot{"interrupted"};
};

std::string NameOfCase(const testing::TestParamInfo<InterruptedLong::ParamType>& info) {
	const auto [flow, ending, share] = info.param;
	return std::string(flow == Flow::New ? "New" : "Classic") + (ending == Ending::Killed ? "Killed" : "Quit") +
		std::to_string(share);
}

} // namespace

TEST_P(InterruptedLong, AtAnyStepTheLessonsGoOnToTheirEnd) {
	const std::vector<Interruption> interruptions = RecordInterruptions();
	for (std::size_t index = share; index < interruptions.size(); index += Shares) {
		const auto& [step, time, disk] = interruptions[index];
		SCOPED_TRACE("Interrupted before step " + std::to_string(step));
		bot.player.Kill(disk);
		// After a night, the rewards for being away come between the player and the lesson.
		bot.player.clock().now = time.AddSeconds(index % 3 == 0 ? 8 * 3600 : 10);
		EXPECT_NO_THROW({
			bot.Begin(1, flow == Flow::New ? TestPlayer::Prepare() : ChooseClassicFlow);
			FinishFlow();
		});
	}
}

INSTANTIATE_TEST_SUITE_P(, InterruptedLong,
	testing::Combine(testing::Values(Flow::New, Flow::Classic), testing::Values(Ending::Killed, Ending::Quit),
		testing::Range(0, Shares)),
	NameOfCase);

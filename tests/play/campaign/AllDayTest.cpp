#include "CampaignPlay.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/save/storages/PlayerStorage.h"
#include "velmora/base/events/BoundHandlers.h"
#include "velmora/engine/tasks/TaskRun.h"

#include <gtest/gtest.h>

#include <malloc.h>

namespace {

constexpr double FrameSeconds = 0.1;

struct Usage {
	double objects;
	double tasks;
	double handlers;
	double heapMegabytes;
};

// The least of a minute: fights make and drop things all the time, and only what stays is of interest.
Usage LowestUsage(TestPlayer& player) {
	constexpr double Unknown = std::numeric_limits<double>::max();
	Usage lowest{Unknown, Unknown, Unknown, Unknown};
	const auto lower = [](double& least, auto now) { least = std::min(least, static_cast<double>(now)); };
	for (int second = 0; second < 60; ++second) {
		player.Wait(1, FrameSeconds);
		lower(lowest.objects, Owned::liveCount());
		lower(lowest.tasks, TaskRun::liveTasks());
		lower(lowest.handlers, BoundHandlerCount());
		lower(lowest.heapMegabytes, static_cast<double>(mallinfo2().uordblks) / 1e6);
	}
	return lowest;
}

} // namespace

// The heap is only seen without sanitizers: PRESET=play ./test play/campaign long
TEST(AllDayLong, EightHoursOnTheCampaignScreenLeaveNothingBehind) {
	// As one leaves the game running: farming a stage that the party always wins.
	TestPlayer player(
		PreparedSave::EndGame, [](SaveBuilder& save) { save.Load<PlayerStorage>().currentStage = {1, 10, 5}; });
	int victories = 0;
	const Token counting = player.Get<IGameplayReader>().onVictoryBinder().Bind(
		[&](BattleType type) { victories += type != BattleType::None; });
	player.Wait(10 * 60, FrameSeconds);
	const Usage early = LowestUsage(player);
	player.Wait(8 * 3600, FrameSeconds);
	const Usage late = LowestUsage(player);
	counting->Dispose();

	// Relics and levels are won meanwhile, and pools grow to the largest fight.
	constexpr double Allowance = 1.25;
	EXPECT_GT(victories, 200) << "the party has stopped fighting";
	EXPECT_LT(late.objects, early.objects * Allowance);
	EXPECT_LT(late.tasks, early.tasks * Allowance);
	EXPECT_LT(late.handlers, early.handlers * Allowance);
	EXPECT_LE(late.heapMegabytes, early.heapMegabytes * Allowance);
}

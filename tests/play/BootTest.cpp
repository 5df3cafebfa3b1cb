#include "game/account/NetworkConnection.h"
#include "game/app/AppScope.h"
#include "game/app/CacheInitializationService.h"
#include "game/app/GameComponents.h"
#include "game/app/GameScope.h"
#include "game/app/IInitializationClient.h"
#include "game/config/RemoteConfig.h"
#include "game/events/GameRestartEvent.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/rules/Defines.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/PlayerStorage.h"
#include "kit/GameLog.h"
#include "kit/RecordingLog.h"
#include "kit/RunUntil.h"
#include "kit/TestDevice.h"
#include "kit/TestFolder.h"
#include "velmora/base/events/BoundHandlers.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/phone/LocalNotifications.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <thread>

namespace {

// The real game on a device of its own, offline and without a window.
class BootTest : public testing::Test {
protected:
	BootTest() {
		Catalogue::Open({"build/content"});
		RegisterEngineComponents();
		RegisterGameComponents();
		device.reachable = Reachability::NotReachable;
		Scenes::Load("Boot");
	}
	~BootTest() override { NetworkConnection::StopNetworkConnectionChecks(); }

	// Loading goes on in real time, on a worker.
	[[nodiscard]] bool ShowsFirstScreen() { return StepUntil(engine, 1.0 / 60, GameScope::IsGameUp); }
	// Lets ten minutes pass, so that nothing of the start is going on any more.
	void Settle() {
		for (int frame = 0; frame < 60; ++frame) {
			engine.Step(10);
			WorkerPool::WaitUntilIdle(20); // the music may still be loading
		}
		WorkerPool::Stop();
	}
	Scope& scope() { return *engine.world.Find<AppScope>()->scope(); }

	TestFolder folder;
	TestDevice device;
	Replaced<ILocalNotifications> notifications{ILocalNotifications::MakeDefault()};
	GameLog log;
	RecordingLog console;
	Engine engine;
};

// The system lists a thread that has ended for a moment more.
std::ptrdiff_t CountThreads() {
	std::ptrdiff_t fewest = PTRDIFF_MAX;
	for (int look = 0; look < 20; ++look) {
		fewest = std::min(fewest, std::distance(std::filesystem::directory_iterator("/proc/self/task"), {}));
		std::this_thread::sleep_for(std::chrono::milliseconds(1));
	}
	return fewest;
}

struct Living {
	int objects = Owned::liveCount();
	int tasks = TaskRun::liveTasks();
	int handlers = BoundHandlerCount();
	std::size_t systems = Loop::Current().systemCount();
	std::ptrdiff_t threads = CountThreads();

	bool operator==(const Living&) const = default;
	friend std::ostream& operator<<(std::ostream& out, const Living& living) {
		return out << living.objects << " objects, " << living.tasks << " tasks, " << living.handlers << " handlers, "
				   << living.systems << " systems, " << living.threads << " threads";
	}
};

} // namespace

TEST_F(BootTest, ShowsTheFirstScreenWithTheShippedFlags) {
	ASSERT_TRUE(ShowsFirstScreen());
	EXPECT_EQ(scope().Reference<IPlayerCacheReader>().highestAchievedStage().ToAnalyticsString(), "1-1-1");
	const auto& flags = scope().Reference<IRemoteConfig>().featureFlags();
	EXPECT_TRUE(flags.improvedCollectionFtue);
	EXPECT_TRUE(flags.storeV2Enabled);
	EXPECT_EQ(
		std::ranges::count_if(log.lines, [](const std::string& line) { return line.starts_with("exception"); }), 0);
}

// Whatever stands on the console after a first start looks like a fault to a newcomer.
TEST_F(BootTest, TheShippedSettingsStartWithoutAWarning) {
	ASSERT_TRUE(ShowsFirstScreen());
	for (const LogLine& line : console.lines) EXPECT_EQ(line.kind, LogKind::Information) << line.message;
}

TEST_F(BootTest, ARestartBeginsWithTheLastWrittenSave) {
	ASSERT_TRUE(ShowsFirstScreen());
	auto& saves = scope().Reference<DataPersistenceService>();
	saves.Load<PlayerStorage>()->highestAchievedStage = {0, 2, 3};
	saves.ForceSave();
	Settle();
	saves.Load<PlayerStorage>()->highestAchievedStage = {3, 3, 3};
	GameRestartEvent::Trigger(RestartReason::Debugging);
	GameRestartEvent::Trigger(RestartReason::Debugging);
	saves.Save();
	for (int frame = 0; frame < 5; ++frame) engine.Step(0.1);
	ASSERT_FALSE(GameScope::IsGameUp());
	ASSERT_TRUE(ShowsFirstScreen());
	EXPECT_EQ(scope().Reference<IPlayerCacheReader>().highestAchievedStage().ToAnalyticsString(), "1-3-4");
}

// GameRestartHandler ends such restarts, and tries the shipped configuration before.
TEST_F(BootTest, EachFailureToFillTheCachesRestartsTheGame) {
	struct BrokenClient : Owned, IInitializationClient {
		Task<InitializationResponse> InitializeAsync(CancellationToken) override { co_return InitializationResponse(); }
	};
	ASSERT_TRUE(ShowsFirstScreen());
	const auto broken = Make<Scope>(engine.world.Find<AppScope>()->scope());
	broken->Instance<IInitializationClient>(Make<BrokenClient>());
	int restarts = 0;
	const Token binding = GameRestartEvent::Bind(
		[&restarts](RestartReason reason) { restarts += reason == RestartReason::Failure; });
	for (int start = 1; start <= 4; ++start) {
		EXPECT_THROW(broken->Create<CacheInitializationService>()->Initialize({}).result(), Exception);
		EXPECT_EQ(restarts, start);
	}
	binding->Dispose();
}

TEST_F(BootTest, TheTournamentBeginsWithNothingAndItsOwnData) {
	ASSERT_TRUE(ShowsFirstScreen());
	scope().Reference<DataPersistenceService>().Load<PlayerStorage>()->highestAchievedStage = {0, 2, 3};
	scope().Reference<DataPersistenceService>().ForceSave();
	LocalPersistenceDevice::SetTournamentCode(Defines::TournamentCode());
	LocalPersistenceDevice::SetBool("auto_capture_enabled", true);
	GameRestartEvent::Trigger(RestartReason::Tournament);
	for (int frame = 0; frame < 5; ++frame) engine.Step(0.1);
	ASSERT_TRUE(ShowsFirstScreen());
	EXPECT_EQ(scope().Reference<IPlayerCacheReader>().highestAchievedStage().ToAnalyticsString(), "1-1-1");
	EXPECT_TRUE(scope().Reference<IPlayerCacheReader>().inTournament());
	EXPECT_TRUE(scope().Reference<IRemoteConfig>().featureFlags().leaderboardEnabled);
	EXPECT_EQ(Preferences::Current().GetText("calibration_override"), "newcritters");
	EXPECT_EQ(LocalPersistenceDevice::GetTournamentCode(), "");
	EXPECT_FALSE(LocalPersistenceDevice::GetBool("auto_capture_enabled", true));
}

TEST_F(BootTest, TenRestartsLeaveNothingBehind) {
	ASSERT_TRUE(ShowsFirstScreen());
	Settle();
	const Living first;
	for (int run = 1; run <= 10; ++run) {
		GameRestartEvent::Trigger(RestartReason::Debugging);
		for (int frame = 0; frame < 5; ++frame) engine.Step(0.1);
		ASSERT_TRUE(ShowsFirstScreen());
		Settle();
		EXPECT_EQ(Living(), first) << "after restart " << run;
	}
}

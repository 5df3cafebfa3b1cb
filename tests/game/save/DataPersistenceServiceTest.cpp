#include "game/save/DataPersistenceService.h"

#include "game/preferences/LocalPersistenceDevice.h"
#include "game/save/CloudSyncResolver.h"
#include "game/save/ISaveAnalytics.h"
#include "game/save/SaveFiles.h"
#include "game/save/SaveFixture.h"
#include "game/save/SaveSettings.h"
#include "game/save/storages/FtueStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/SettingsStorage.h"
#include "kit/FullDisk.h"
#include "kit/Replaced.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/engine/ui/Input.h"

#include <filesystem>

using namespace testing;

namespace {

constexpr std::int64_t Now = 1748779200; // 2025-06-01 12:00

struct Analytics : ISaveAnalytics {
	void Setup(std::shared_ptr<RosterStorage>, std::shared_ptr<PlayerStorage> player,
		std::shared_ptr<InventoryStorage>) override {
		this->player = std::move(player);
	}
	std::shared_ptr<PlayerStorage> player;
};

class DataPersistenceServiceTest : public SaveFixture {
protected:
	~DataPersistenceServiceTest() override {
		if (service) service->Dispose();
	}

	SaveFiles FilesIn(const std::string& folder) const {
		return {folder, {"Tq7WmZbK4vNs8PhLe2YdRc5GuXa9JfHo", "qHwTnBvLcXmRkZpD", {}}};
	}
	// What a process would load that starts now. It looks at copies, since a write may be under way.
	std::optional<SaveData> Load() const {
		const std::string copies = Files::Join(folder.path(), "copies");
		Files::CreateFolder(copies);
		Files::DeleteFolder(copies, true);
		std::error_code ignored;
		std::filesystem::copy(saves, copies, ignored);
		return FilesIn(copies).LoadData();
	}
	std::int32_t Saved() const {
		std::optional<SaveData> save = Load();
		return save ? save->Get<FtueStorage>()->failPower : 0;
	}

	static SaveData SaveOf(std::int32_t failPower, std::int64_t timestamp, const std::string& account = "acc") {
		SaveData save;
		save.applicationVersion = save.schemaVersion = "0.25.0";
		save.accountId = account;
		save.deviceId = "other device";
		save.timestamp = timestamp;
		save.Get<FtueStorage>()->failPower = failPower;
		return save;
	}

	void Begin() {
		service = Make<DataPersistenceService>(cloud, authentication, analytics);
		initialization = service->Initialize("acc", stop.token());
	}
	void Start() {
		Begin();
		ASSERT_TRUE(RunUntil([&] { return initialization.isEnded(); }));
		initialization.result();
	}
	// The first game of the account, which is then left.
	void StartAndPublish() {
		Connect();
		SignIn("acc");
		Start();
		Change(1);
		Pause();
		ASSERT_TRUE(RunUntil([&] { return cloud->publishes == 1; }));
	}
	void StartAndResume() {
		StartAndPublish();
		Resume();
		FinishWork();
	}
	// The game starts again in the same process.
	void Restart() {
		GameRestartEvent::Trigger(RestartReason::Debugging);
		stop.Replace();
		Start();
	}
	// The game changes by itself.
	void Idle(std::int32_t failPower) {
		service->Load<FtueStorage>()->failPower = failPower;
		service->Save();
	}
	// Somebody plays.
	void Change(std::int32_t failPower) {
		Touch();
		engine.Step(0);
		Idle(failPower);
	}
	void PlaySevenMinutes(std::int32_t failPower) {
		for (int halfMinute = 0; halfMinute < 14; ++halfMinute) {
			Change(failPower);
			Pass(30);
			FinishWork();
		}
	}
	// Each piece of work may begin the next one.
	void FinishWork(int steps = 10) {
		for (int step = 0; step < steps; ++step) {
			WorkerPool::WaitUntilIdle(10);
			engine.Step(0);
		}
		WorkerPool::WaitUntilIdle(10);
	}
	// The system is about to end the app.
	void Pause() { AppStateChangedEvent::Trigger(ApplicationState::Paused); }
	// Another device goes on from the cloud copy.
	void PutFurtherCopy() {
		SaveData there = cloud->Published();
		there.deviceId = "another";
		++there.writes["another"];
		there.Get<FtueStorage>()->failPower = 2;
		++there.Get<PlayerStorage>()->highestAchievedStage.area;
		cloud->Put(there);
	}
	// Somebody touches the screen.
	static void Touch() { Input::Current().PressKey(Key::Enter); }
	void Resume() { AppStateChangedEvent::Trigger(ApplicationState::Focused); }
	std::size_t Backups() const { return Files::FilesIn(saves, "*.bak*", false).size(); }

	const std::string saves = Files::Join(Folders::Current().persistent, "acc_Data");
	CancellationSource stop;
	std::shared_ptr<Analytics> analytics = std::make_shared<Analytics>();
	std::shared_ptr<DataPersistenceService> service;
	Task<> initialization;
	int restarts = 0;
	const Token restartBinding = GameRestartEvent::Bind([this] { ++restarts; });
};

// The parameter is the device on which the folder's game goes on.
class RestoredFolder : public DataPersistenceServiceTest, public WithParamInterface<const char*> {};

template<class Function>
std::string MessageOf(Function function) {
	try {
		function();
	} catch (const InvalidOperationException& failure) {
		return failure.message();
	}
	return {};
}

} // namespace

TEST_F(DataPersistenceServiceTest, RefusesToServeBeforeItIsReady) {
	service = Make<DataPersistenceService>(cloud, authentication, analytics);
	EXPECT_EQ(MessageOf([&] { service->Load<FtueStorage>(); }), "Trying to load data before DataManager is ready");
	EXPECT_EQ(MessageOf([&] { service->Save(); }), "Trying to save data before DataManager is ready");
	EXPECT_EQ(MessageOf([&] { service->Save(std::make_shared<FtueStorage>()); }),
		"Trying to save data before DataManager is ready");
	EXPECT_EQ(MessageOf([&] { service->ForceSave(); }), "Trying to force save data before DataManager is ready");
	service->saveEnabled = false;
	EXPECT_EQ(MessageOf([&] { service->Save(), service->ForceSave(); }), "");
	service->saveEnabled = true;
	Start();
	EXPECT_EQ(service->Load<FtueStorage>(), service->Load<FtueStorage>());
	EXPECT_EQ(analytics->player, service->Load<PlayerStorage>());
	service->WipeSaveData();
	EXPECT_EQ(analytics->player, service->Load<PlayerStorage>()) << "after a new game has begun";
}

TEST_F(DataPersistenceServiceTest, WritesEveryFiveSecondsWhileThereAreChanges) {
	device.deviceId = "phone";
	Start();
	Change(1);
	ASSERT_TRUE(RunUntil([&] { return Saved() == 1; })); // the last write was long ago
	for (int i = 2; i <= 10; ++i) Change(i);
	Pass(4.9);
	EXPECT_EQ(Saved(), 1);
	Pass(0.2);
	ASSERT_TRUE(RunUntil([&] { return Saved() == 10; }));
	Pass(40);
	EXPECT_EQ(Files::FilesIn(saves).size(), 2u);
	EXPECT_EQ(Load()->header().accountId, "acc");
	EXPECT_EQ(Load()->header().deviceId, SaveHeader::Writer());
	EXPECT_EQ(Load()->header().timestamp, Now);
	EXPECT_EQ(Load()->Get<PlayerStorage>()->createdAt, now);
}

TEST_F(DataPersistenceServiceTest, HasWrittenEverythingWhenAPauseBegins) {
	Start();
	Pause();
	EXPECT_EQ(Saved(), 0);
	for (int i = 1; i <= 20; ++i) {
		Change(i);
		service->ForceSave();
		Change(100 + i); // while that write runs
		Pause();
		EXPECT_EQ(Saved(), 100 + i);
	}
}

// Autosaves are published rarely, so the last one may be on this device only.
TEST_F(DataPersistenceServiceTest, APausePublishesWhatIsOnDiskButNotInTheCloud) {
	StartAndPublish();
	Change(2);
	Pass(5.1);
	ASSERT_TRUE(RunUntil([&] { return Saved() == 2; }));
	EXPECT_EQ(cloud->publishes, 1);
	Pause();
	ASSERT_TRUE(RunUntil([&] { return cloud->publishes == 2; }));
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2);
	Pass(1);
	Pause();
	Pass(1);
	EXPECT_EQ(cloud->publishes, 2) << "nothing is new";
}

// The player may go on elsewhere at once.
TEST_F(DataPersistenceServiceTest, RepeatsAnUploadThatFailedAtTheEnd) {
	Connect();
	SignIn("acc");
	Start();
	Change(1);
	cloud->refusals = 2;
	Pause();
	for (int second = 0; second < 7; ++second) {
		FinishWork();
		Pass(1);
	}
	ASSERT_EQ(cloud->publishes, 1);
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 1);
}

// The last attempt to upload is still under way when the player leaves, and fails.
TEST_F(DataPersistenceServiceTest, WhatIsDoneDuringAFailingUploadIsPublishedAtTheEnd) {
	Connect();
	SignIn("acc");
	Start();
	FinishWork();
	Change(1);
	cloud->refusals = 3;
	cloud->isSlow = true;
	service->ForceSave();
	const auto isAsked = [&] {
		Pass(0.1);
		return cloud->heldCount() == 1;
	};
	while (cloud->refusals > 1) {
		ASSERT_TRUE(RunUntil(isAsked));
		cloud->AnswerAll();
	}
	ASSERT_TRUE(RunUntil(isAsked));
	cloud->AnswerAll();
	ASSERT_TRUE(RunUntil(isAsked));
	Change(2);
	Pause();
	cloud->isSlow = false;
	cloud->AnswerAll();
	ASSERT_TRUE(RunUntil([&] { return cloud->publishes == 1; }));
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2);
}

TEST_F(DataPersistenceServiceTest, TriesAgainAfterAFailedWrite) {
	Start();
	{
		const FullDisk full;
		Change(7);
		Pause();
		EXPECT_EQ(Saved(), 0);
	}
	Pass(5.1);
	EXPECT_TRUE(RunUntil([&] { return Saved() == 7; }));
}

TEST_F(DataPersistenceServiceTest, APauseRepeatsAWriteThatFailedOnce) {
	Start();
	const FullDisk full;
	static std::atomic<int> failures = 0;
	std::signal(SIGXFSZ, [](int) {
		++failures;
		rlimit limit{};
		getrlimit(RLIMIT_FSIZE, &limit);
		limit.rlim_cur = limit.rlim_max;
		setrlimit(RLIMIT_FSIZE, &limit);
	});
	Change(7);
	Pause();
	std::signal(SIGXFSZ, SIG_IGN);
	EXPECT_EQ(failures, 1);
	EXPECT_EQ(Saved(), 7);
}

TEST_F(DataPersistenceServiceTest, WritesNothingMoreOnceTheGameRestarts) {
	Start();
	Change(1);
	service->ForceSave();
	const std::shared_ptr<DataPersistenceService> former = service;
	Restart();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 1);
	former->Load<FtueStorage>()->failPower = 2;
	former->ForceSave();
	Pause();
	EXPECT_THAT(log.lines, Contains("debug: Force Save triggered"));
	EXPECT_EQ(Saved(), 1);
}

TEST_F(DataPersistenceServiceTest, WinsOverItsOwnCloudCopyWhenTheClockWasSetBack) {
	StartAndPublish();
	cloud->publishError = 500;
	now = now.AddDays(-1);
	Change(2);
	Pause();
	EXPECT_EQ(Load()->header().timestamp, Now - 86400);
	Restart();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 2);
}

// The device holds 1, the cloud 2. What the player goes on with, and what the cloud holds after a forced write.
TEST_F(DataPersistenceServiceTest, ComparesWithTheCloudAtTheStart) {
	struct Case {
		const char* name;
		std::optional<SaveData> cloud;
		int fetchError;
		std::int32_t kept;
		bool publishesAtOnce, publishesLater;
	};
	SaveData newerGame = SaveOf(2, 200);
	newerGame.applicationVersion = "9.0.0";
	SaveData support = SaveOf(2, 1);
	support.deviceId = "support";
	Case cases[8] = {
		{"the cloud is older", SaveOf(2, 99), 0, 1, true, true},
		{"the cloud is newer", SaveOf(2, 101), 0, 2, false, true},
		{"the cloud has another account", SaveOf(2, 1, "old"), 0, 2, false, true},
		{"support has put a save there", std::move(support), 0, 2, false, true},
		{"a newer game has written the cloud copy", std::move(newerGame), 0, 1, false, false},
		{"there is no document yet", std::nullopt, 0, 1, false, true},
		{"cloud save is off", std::nullopt, -1, 1, false, true},
		{"the service is broken", SaveOf(2, 200), 503, 1, false, false},
	};
	Connect();
	SignIn("acc");
	for (const Case& each : cases) {
		SCOPED_TRACE(each.name);
		SaveData local = SaveOf(1, 100);
		local.Get<SettingsStorage>()->soundEnabled = false;
		FilesIn(saves).DeleteAll();
		FilesIn(saves).Write(local);
		cloud->document.reset();
		if (each.cloud) cloud->Put(*each.cloud);
		cloud->fetchError = each.fetchError;
		cloud->publishes = 0;

		Start();
		EXPECT_EQ(service->Load<FtueStorage>()->failPower, each.kept);
		EXPECT_FALSE(service->Load<SettingsStorage>()->soundEnabled);
		EXPECT_EQ(cloud->publishes > 0, each.publishesAtOnce);
		ASSERT_TRUE(RunUntil([&] { return Saved() == each.kept; }));
		cloud->publishes = 0;
		Change(9);
		service->ForceSave();
		Pause();
		FinishWork();
		EXPECT_EQ(cloud->publishes > 0, each.publishesLater);
		service->Dispose();
		stop.Replace();
	}
}

// The first fetch on a new device fails, and the player begins anew without knowing.
TEST_F(DataPersistenceServiceTest, ASaveThatNeverSawTheCloudCopyDoesNotReplaceIt) {
	cloud->Put(SaveOf(2, 100));
	cloud->fetchError = 503;
	Connect();
	SignIn("acc");
	Start();
	Change(1);
	Pause();
	cloud->fetchError = 0;
	Restart();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 2);
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2);
	EXPECT_EQ(Backups(), 1u);

	// From now on, what is played here counts.
	cloud->publishError = 500;
	Change(3);
	Pause();
	Restart();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 3);
}

// It has put back the copy of an earlier day. The tablet has not seen that, and still has the later game.
TEST_F(DataPersistenceServiceTest, WhatSupportHasPutBackAlsoWinsOnTheNextDevice) {
	Connect();
	SignIn("acc");
	Start();
	Change(1);
	Pause();
	FinishWork();
	SaveData earlier = cloud->Published();
	for (int day = 0; day < 3; ++day) {
		Change(2);
		Pause();
		FinishWork();
	}
	SaveData tablet = cloud->Published();
	ASSERT_EQ(tablet.Get<FtueStorage>()->failPower, 2);
	++tablet.Get<PlayerStorage>()->highestAchievedStage.area;
	earlier.deviceId = "support";
	cloud->Put(earlier);

	Restart();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 1);
	Idle(3);
	Pause();
	FinishWork();
	SaveData there = cloud->Published();
	ASSERT_EQ(there.Get<FtueStorage>()->failPower, 3);
	const SaveSummary next = SaveSummary::Of(there);
	EXPECT_EQ(
		CloudSyncResolver::ResolveCloudSyncConflict(SaveSummary::Of(tablet), &next), ResolverResult::KeepCloudData);
}

// Two devices were played without knowing of each other. Later one goes on from the other, which is no conflict.
TEST_F(DataPersistenceServiceTest, KeepsTheGameThatHadToGiveWayAndRemembersToTell) {
	SaveData here = SaveOf(1, 100);
	here.deviceId = "phone";
	here.writes = {{"phone", 5}};
	SaveData there = SaveOf(2, 101);
	there.writes = {{"phone", 4}, {"other device", 1}};
	FilesIn(saves).Write(here);
	cloud->Put(there);
	Connect();
	SignIn("acc");
	Start();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 2);
	EXPECT_EQ(Backups(), 1u);
	EXPECT_TRUE(LocalPersistenceDevice::playedElsewhere());

	LocalPersistenceDevice::SetPlayedElsewhere(false);
	ASSERT_TRUE(RunUntil([&] { return Saved() == 2; }));
	SaveData later = SaveOf(3, 102);
	later.writes = {{"phone", 5}, {"other device", 2}};
	cloud->Put(later);
	Restart();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 3);
	EXPECT_EQ(Backups(), 1u);
	EXPECT_FALSE(LocalPersistenceDevice::playedElsewhere());

	// Who puts the backup back wants it everywhere.
	GameRestartEvent::Trigger(RestartReason::Debugging);
	Files::Copy(Files::Join(saves, "replaced.json.bak"), Files::Join(saves, "sv_99.json"));
	stop.Replace();
	Start();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 1);
	Touch();
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 1);
}

TEST_F(DataPersistenceServiceTest, ADamagedGameCanBePutBackToo) {
	SaveData damaged = SaveOf(1, 100);
	damaged.deviceId = "phone";
	damaged.hasLostStorage = true;
	FilesIn(saves).Write(damaged);
	cloud->Put(SaveOf(2, 101));
	Connect();
	SignIn("acc");
	Start();
	ASSERT_EQ(service->Load<FtueStorage>()->failPower, 2);

	GameRestartEvent::Trigger(RestartReason::Debugging);
	Files::Copy(Files::Join(saves, "replaced.json.bak"), Files::Join(saves, "sv_99.json"));
	stop.Replace();
	Start();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 1);
}

TEST_F(DataPersistenceServiceTest, RemembersToTellThatNoSaveCouldBeReadUnlessTheCloudHasTheGame) {
	Files::CreateFolder(saves);
	Files::WriteAllText(Files::Join(saves, "sv_3.json"), "");
	Start();
	EXPECT_TRUE(LocalPersistenceDevice::hasDamagedSave());
	cloud->Put(SaveOf(2, 100));
	Connect();
	SignIn("acc");
	Restart();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 2);
	EXPECT_FALSE(LocalPersistenceDevice::hasDamagedSave());
}

TEST_F(DataPersistenceServiceTest, StartsWithoutTheCloudWhenNobodyAnswers) {
	cloud->Put(SaveOf(2, 200));
	Connect();
	Begin();
	FinishWork();
	Pass(3.9);
	EXPECT_FALSE(service->isReady());
	Pass(0.2);
	EXPECT_TRUE(service->isReady());
	EXPECT_THAT(log.lines, Contains("warning: Cloud sync timed out, proceeding without cloud sync."));
	// Who signs in now has never been compared with the cloud.
	SignIn("acc");
	Change(1);
	Pause();
	Pass(1);
	EXPECT_EQ(cloud->publishes, 0);
}

TEST_F(DataPersistenceServiceTest, PublishesNothingAfterAFailedSignIn) {
	cloud->Put(SaveOf(2, 200));
	Connect();
	authentication->Failed();
	Start();
	SignIn("acc");
	Change(1);
	Pause();
	Pass(1);
	EXPECT_EQ(cloud->publishes, 0);
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2);
}

// The game is running on its storages by then, so a copy that got further comes in by a restart.
TEST_F(DataPersistenceServiceTest, TakesALateAnswerOfTheCloudByARestart) {
	FilesIn(saves).Write(SaveOf(1, 100));
	SaveData further = SaveOf(2, 101);
	further.Get<PlayerStorage>()->highestAchievedStage = AreaIndex(0, 9, 0);
	cloud->Put(further);
	cloud->isSlow = true;
	Connect();
	SignIn("acc");
	Begin();
	ASSERT_TRUE(RunUntil([&] { return cloud->heldCount() == 1; }));
	Pass(4.1);
	ASSERT_TRUE(service->isReady());
	const std::shared_ptr<FtueStorage> ftue = service->Load<FtueStorage>();
	Change(3);
	Pass(30);

	cloud->isSlow = false;
	cloud->AnswerAll();
	ASSERT_TRUE(RunUntil([&] { return restarts == 1; }));
	EXPECT_EQ(ftue->failPower, 3);
	EXPECT_EQ(Saved(), 2);
	EXPECT_FALSE(LocalPersistenceDevice::playedElsewhere()) << "for some seconds in the wrong game";
	stop.Replace();
	Start();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 2);
	EXPECT_EQ(restarts, 1);
}

TEST_F(DataPersistenceServiceTest, AnAnswerAfterMoreThanAMinuteTakesNothing) {
	SaveData here = SaveOf(1, 100), there = SaveOf(2, 101);
	here.writes = {{"phone", 1}};
	there.writes = {{"phone", 1}, {"tablet", 1}}; // the tablet went on from here
	FilesIn(saves).Write(here);
	cloud->Put(there);
	cloud->isSlow = true;
	Connect();
	SignIn("acc");
	Begin();
	ASSERT_TRUE(RunUntil([&] { return cloud->heldCount() == 1; }));
	Pass(4.1);
	service->Load<PlayerStorage>()->highestAchievedStage = AreaIndex(0, 9, 0);
	Change(3);
	Pass(61);
	cloud->isSlow = false;
	cloud->AnswerAll();
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 3);
	EXPECT_EQ(Saved(), 3);
	EXPECT_EQ(Backups(), 1u) << "of the tablet's game";
	EXPECT_TRUE(LocalPersistenceDevice::playedElsewhere());
}

TEST_F(DataPersistenceServiceTest, AGameBegunAnewOnPurposeWinsOverAFurtherCopy) {
	StartAndPublish();
	PutFurtherCopy();
	service->WipeSaveData();
	Change(3);
	Pause();
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 3);
	EXPECT_EQ(Backups(), 1u);
}

TEST_F(DataPersistenceServiceTest, AsksAFailingServiceOnlyOnce) {
	cloud->isSlow = true;
	cloud->fetchError = 503;
	Connect();
	SignIn("acc");
	Begin();
	ASSERT_TRUE(RunUntil([&] { return cloud->heldCount() == 1; }));
	Pass(20);
	cloud->AnswerAll();
	FinishWork();
	EXPECT_EQ(cloud->fetches, 1);
}

// The tablet stays on the table with the game open, while the phone is played.
TEST_F(DataPersistenceServiceTest, AGameLeftOpenDoesNotReplaceAFurtherCopy) {
	StartAndResume();
	PutFurtherCopy();

	PlaySevenMinutes(3);
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2);
	EXPECT_EQ(restarts, 0) << "during a fight";
	EXPECT_LT(cloud->fetches, 6) << "one every five minutes";
	Pause();
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2);
	Resume();
	ASSERT_TRUE(RunUntil([&] { return restarts == 1; }));
	EXPECT_EQ(Saved(), 2);
}

TEST_F(DataPersistenceServiceTest, AGameLeftOpenFollowsAFurtherCopyOnceThePlayerComesBack) {
	Connect();
	SignIn("acc");
	Start();
	Change(1);
	Pass(61);
	ASSERT_TRUE(RunUntil([&] { return cloud->publishes == 1; })) << "the player may go on elsewhere";
	PutFurtherCopy();
	for (int minute = 0; minute < 12; ++minute) {
		Idle(3);
		Pass(60);
		FinishWork();
	}
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2);
	EXPECT_EQ(restarts, 0);
	Touch();
	ASSERT_TRUE(RunUntil([&] { return restarts == 1; }));
	EXPECT_EQ(Saved(), 2);
	EXPECT_EQ(Backups(), 0u) << "nobody has played it";
	EXPECT_FALSE(LocalPersistenceDevice::playedElsewhere());
}

// The phone was touched once while this game was played. Else the next device would go on without all that followed.
TEST_F(DataPersistenceServiceTest, OfTwoGamesPlayedAtOnceTheFurtherIsPublishedWhenItsPlayerLeaves) {
	StartAndResume();
	PutFurtherCopy();
	service->Load<PlayerStorage>()->highestAchievedStage.area += 2;
	PlaySevenMinutes(3);
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2) << "during a fight";
	Pass(61);
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 3);
	EXPECT_EQ(Backups(), 1u);
	EXPECT_TRUE(LocalPersistenceDevice::playedElsewhere());
}

// The tablet's game was less far when its player left, and overtakes the phone's by itself.
TEST_F(DataPersistenceServiceTest, WhatIsEarnedAfterThePlayerHasLeftWinsOverNoPlay) {
	StartAndResume();
	PutFurtherCopy();
	Change(3);
	Pass(61);
	FinishWork();
	service->Load<PlayerStorage>()->highestAchievedStage.area += 2;
	for (int minute = 0; minute < 12; ++minute) {
		Idle(3);
		Pass(60);
		FinishWork();
	}
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2);
	Pause();
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2) << "when the window is closed hours later";
}

// The release was lost while the window was minimised.
TEST_F(DataPersistenceServiceTest, APressThatNeverEndsIsNoPlay) {
	const Replaced<Input> input(Input::MakeDefault()); // else the next test would find it pressed
	StartAndPublish();
	Resume();
	Input::Current().Press({});
	Pass(70);
	FinishWork();
	PutFurtherCopy();
	Idle(3);
	Pass(61);
	FinishWork();
	Touch();
	FinishWork();
	EXPECT_EQ(Saved(), 2);
	EXPECT_FALSE(LocalPersistenceDevice::playedElsewhere());
}

// A game that got further by itself, on a computer that falls asleep and wakes up again without its player.
TEST_F(DataPersistenceServiceTest, AGameThatWakesUpByItselfReplacesNoPlay) {
	StartAndResume();
	Change(3);
	PutFurtherCopy();
	Pass(61);
	FinishWork();
	service->Load<PlayerStorage>()->highestAchievedStage.area += 2;
	Idle(3);
	Pass(3600);
	device.up += TimeSpan::FromHours(3);
	Pause();
	Resume();
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2);
	Touch();
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 3) << "the player is told";
	EXPECT_EQ(Backups(), 1u);
	EXPECT_TRUE(LocalPersistenceDevice::playedElsewhere());
}

// In the evening the player clicks into the window, and closes it before the service has answered.
TEST_F(DataPersistenceServiceTest, AClickOnTheWayToClosingTheGameIsNoPlay) {
	StartAndResume();
	PutFurtherCopy();
	service->Load<PlayerStorage>()->highestAchievedStage.area += 2;
	Idle(3);
	Pass(3600);
	cloud->isSlow = true;
	Touch();
	Pass(2);
	Idle(4);
	Pause();
	cloud->isSlow = false;
	cloud->AnswerAll();
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2);
	Restart();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 2);
	EXPECT_FALSE(LocalPersistenceDevice::playedElsewhere());
}

// The phone is unlocked for a moment. The computer at home goes on by itself, and must not replace that.
TEST_F(DataPersistenceServiceTest, AShortVisitCountsAlthoughTheServiceAnswersLater) {
	StartAndPublish();
	const std::int64_t before = cloud->Published().writes[SaveHeader::Writer()];
	cloud->isSlow = true;
	Resume();
	Pass(1);
	Change(3);
	Pass(1);
	Pause();
	Pause(); // the game also ends
	cloud->isSlow = false;
	cloud->AnswerAll();
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 3);
	EXPECT_GT(cloud->Published().writes[SaveHeader::Writer()], before);
}

// While the laptop starts, its player wins something on the phone, and closes it.
TEST_F(DataPersistenceServiceTest, TheFirstTouchSomeTimeAfterTheStartFollowsAFurtherCopy) {
	StartAndPublish();
	Restart();
	Pass(30);
	PutFurtherCopy();
	restarts = 0;
	Touch();
	FinishWork();
	EXPECT_EQ(restarts, 1);
	EXPECT_EQ(Saved(), 2);
}

// An ordinary laptop finds its network some seconds after the lid is opened.
TEST_F(DataPersistenceServiceTest, AResumeBeforeTheNetworkIsBackStillFollowsAFurtherCopy) {
	StartAndPublish();
	PutFurtherCopy();
	device.reachable = Reachability::NotReachable;
	Resume();
	Idle(3);
	Pass(6);
	FinishWork();
	EXPECT_EQ(restarts, 0);
	device.reachable = Reachability::ReachableViaLocalAreaNetwork;
	ASSERT_TRUE(RunUntil([&] { return restarts == 1; }));
	EXPECT_EQ(Saved(), 2);
	EXPECT_FALSE(LocalPersistenceDevice::playedElsewhere()) << "nobody has touched it since";
}

// The link is up at once, but leads nowhere at first.
TEST_F(DataPersistenceServiceTest, AFailedLookIsRepeatedSoonAfterThePlayerHasComeIn) {
	StartAndPublish();
	PutFurtherCopy();
	cloud->fetchError = 503;
	Resume();
	FinishWork();
	Change(3);
	cloud->fetchError = 0;
	Pass(11);
	ASSERT_TRUE(RunUntil([&] { return restarts == 1; }));
	EXPECT_EQ(Saved(), 2);
	EXPECT_FALSE(LocalPersistenceDevice::playedElsewhere()) << "for some seconds in the wrong game";
}

// For an hour, the link is up and nobody answers. The game's checks of the connection have become rare by then.
TEST_F(DataPersistenceServiceTest, APlayerWhoComesBackAfterAnOutageFollowsAFurtherCopyAtOnce) {
	StartAndResume();
	probeStatus = cloud->fetchError = 503;
	for (int minute = 0; minute < 60; ++minute) {
		Idle(3);
		Pass(60);
		FinishWork();
	}
	PutFurtherCopy();
	cloud->fetchError = 0;
	Touch();
	FinishWork();
	EXPECT_EQ(restarts, 1);
	EXPECT_EQ(Saved(), 2);
}

// What was won before the service has answered is on the disk, and the game goes on from there.
TEST_F(DataPersistenceServiceTest, ARestartSoonAfterThePlayerHasComeInLosesNoPlay) {
	StartAndPublish();
	cloud->fetchError = 503;
	Restart();
	Pass(5);
	Change(3);
	Pass(5.1);
	ASSERT_TRUE(RunUntil([&] { return Saved() == 3; }));
	cloud->fetchError = 0;
	PutFurtherCopy();
	Restart();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 2);
	EXPECT_EQ(Backups(), 1u);
	EXPECT_TRUE(LocalPersistenceDevice::playedElsewhere());
}

// The answer to a look in passing tells nothing about what another device has published since.
TEST_F(DataPersistenceServiceTest, AnAnswerFromBeforeThePlayerCameInDoesNotDecideWhichGameGoesOn) {
	Connect();
	SignIn("acc");
	Start();
	Change(1);
	Pass(61);
	ASSERT_TRUE(RunUntil([&] { return cloud->publishes == 1; }));
	FinishWork();
	Idle(2);
	Pass(300);
	cloud->isSlow = true;
	Idle(3);
	ASSERT_TRUE(RunUntil([&] {
		Pass(0.1);
		return cloud->heldCount() == 1;
	}));
	Change(4);
	Pass(5);
	Change(5);
	cloud->isSlow = false;
	cloud->AnswerAll();
	PutFurtherCopy();
	FinishWork();
	EXPECT_EQ(Saved(), 2);
	EXPECT_FALSE(LocalPersistenceDevice::playedElsewhere());
}

// The device falls asleep between the look and the publish, wherever that is, and another one is played meanwhile.
TEST_F(DataPersistenceServiceTest, PublishesNothingOnALookFromBeforeASleep) {
	StartAndPublish();
	for (int stepsBeforeSleep = 0; stepsBeforeSleep < 8; ++stepsBeforeSleep) {
		Restart();
		Change(3);
		Pause();
		FinishWork(stepsBeforeSleep);
		device.up += TimeSpan::FromHours(1);
		PutFurtherCopy();
		FinishWork();
		EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2) << stepsBeforeSleep;
	}
}

// On a slow network a second answer has to do, but not one from before a sleep.
TEST_F(DataPersistenceServiceTest, PublishesNothingOnASecondLookFromBeforeASleep) {
	StartAndPublish();
	Change(3);
	cloud->isSlow = true;
	Pause();
	for (const TimeSpan delay : {TimeSpan::FromSeconds(11), TimeSpan::FromHours(1)}) {
		ASSERT_TRUE(RunUntil([&] { return cloud->heldCount() == 1; }));
		device.up += delay;
		cloud->AnswerAll();
	}
	PutFurtherCopy();
	cloud->isSlow = false;
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2);
}

// The laptop's game is minimised, and its lid closed before the upload has ended. Then the phone is played for hours.
TEST_F(DataPersistenceServiceTest, AnUploadThatASleepHasHeldUpReplacesNoPlay) {
	StartAndResume();
	service->Load<PlayerStorage>()->highestAchievedStage.area += 3;
	Change(3);
	cloud->isSlow = true;
	Pause();
	ASSERT_TRUE(RunUntil([&] { return cloud->heldCount() == 1; }));
	device.up += TimeSpan::FromHours(8);
	PutFurtherCopy();
	cloud->isSlow = false;
	cloud->AnswerAll();
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2);
}

// The sign-in of a restarted game takes longer than the game waits, and the program has been running for some minutes.
TEST_F(DataPersistenceServiceTest, ALateSignInBringsThePlayersGame) {
	cloud->Put(SaveOf(2, 200));
	Connect();
	Pass(120);
	Begin();
	FinishWork();
	Pass(4.1);
	ASSERT_TRUE(service->isReady());
	SignIn("acc");
	ASSERT_TRUE(RunUntil([&] { return restarts == 1; }));
	EXPECT_EQ(Saved(), 2);
}

// A new device signs in to an old account, and a gateway answers instead of the service.
TEST_F(DataPersistenceServiceTest, OneFalse404ReplacesNothing) {
	cloud->Put(SaveOf(2, 200));
	cloud->fetchError = 404;
	Connect();
	SignIn("acc");
	Start();
	Change(1);
	Pause();
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2);
	cloud->fetchError = 0;
	Restart();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 2);
}

// The run that has created the account still knows that it has published a copy.
TEST_F(DataPersistenceServiceTest, OneFalse404ReplacesNothingInTheRunThatCreatedTheAccount) {
	Connect();
	SignIn("acc");
	Start();
	Change(1);
	Pause();
	FinishWork();
	Resume();
	FinishWork();
	PutFurtherCopy();
	cloud->fetchError = 404;
	Pass(301);
	Change(3);
	Pass(6);
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 2);
}

// To a device that is given an old copy, a newer one looks as if nobody had written it.
TEST_F(DataPersistenceServiceTest, AnOldCopyIsReplacedOnlyOnceTheServiceHasConfirmedIt) {
	StartAndPublish();
	FinishWork();
	const std::optional<JsonValue> former = cloud->document;
	Change(2);
	Pause();
	FinishWork();
	ASSERT_EQ(cloud->publishes, 2);
	cloud->document = former;
	--cloud->version;
	Change(3);
	Pause();
	FinishWork();
	EXPECT_EQ(cloud->publishes, 2) << "it may come from a cache";
	now = now.AddSeconds(300);
	Change(4);
	Pause();
	FinishWork();
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 4) << "the service was restored from a backup";
}

// Played offline, it writes under the same numbers as the game that the backup is missing.
TEST_P(RestoredFolder, DoesNotReplaceWhatWasPlayedSince) {
	device.deviceId = "device";
	StartAndPublish();
	FinishWork();
	const std::string backup = Files::Join(folder.path(), "backup");
	std::filesystem::copy(saves, backup);
	for (int i = 2; i <= 5; ++i) {
		Change(i);
		Pause();
		FinishWork();
	}
	ASSERT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 5);

	GameRestartEvent::Trigger(RestartReason::Debugging);
	Files::DeleteFolder(saves, true);
	std::filesystem::copy(backup, saves);
	device.reachable = Reachability::NotReachable;
	stop.Replace();
	Start();
	for (int i = 10; i <= 20; ++i) {
		Change(i);
		Pass(5);
		Pause();
	}
	device.deviceId = GetParam();
	Restart();
	Change(21);
	Pause();
	device.reachable = Reachability::ReachableViaLocalAreaNetwork;
	Restart();
	Touch();
	FinishWork();
	EXPECT_EQ(Backups(), 1u);
	EXPECT_TRUE(LocalPersistenceDevice::playedElsewhere());
}
INSTANTIATE_TEST_SUITE_P(, RestoredFolder, Values("device", "copied to another"));

TEST_F(DataPersistenceServiceTest, DeletesBothCopiesOrNone) {
	StartAndPublish();

	cloud->publishError = 500;
	Task<> refused = service->DeleteSave();
	ASSERT_TRUE(RunUntil([&] { return refused.isEnded(); }));
	EXPECT_THROW(refused.result(), InvalidOperationException);
	EXPECT_EQ(Saved(), 1);
	EXPECT_EQ(Load()->newGames, 0) << "or it would win over games that got further";

	cloud->publishError = 0;
	Task<> deletion = service->DeleteSave();
	ASSERT_TRUE(RunUntil([&] { return deletion.isEnded(); }));
	deletion.result();
	Change(2);
	Pass(6);
	Pause();
	EXPECT_EQ(Saved(), 0);
	for (const auto& [type, storage] : cloud->Published().storages()) EXPECT_FALSE(storage) << type->name;
}

TEST_F(DataPersistenceServiceTest, SavesAgainAfterADeletionThatIsNeverAnswered) {
	Start();
	cloud->isSlow = true;
	Task<> deletion = service->DeleteSave();
	ASSERT_TRUE(RunUntil([&] { return cloud->heldCount() == 1; }));
	Change(1);
	Pass(25);
	EXPECT_THROW(deletion.result(), TimeoutException);
	EXPECT_TRUE(RunUntil([&] { return Saved() == 1; }));
}

// The service has emptied its copy, although the game was told of no success.
TEST_F(DataPersistenceServiceTest, ADeletionThatFailedOnlyHereTakesNothing) {
	StartAndPublish();
	cloud->isSlow = true;
	Task<> deletion = service->DeleteSave();
	ASSERT_TRUE(RunUntil([&] { return cloud->heldCount() == 1; }));
	Pass(25);
	EXPECT_THROW(deletion.result(), TimeoutException);
	cloud->isSlow = false;
	cloud->AnswerAll();
	Restart();
	EXPECT_EQ(service->Load<FtueStorage>()->failPower, 1);
	EXPECT_EQ(cloud->Published().Get<FtueStorage>()->failPower, 1);
	EXPECT_EQ(cloud->Published().newGames, 0) << "or it would win over games that got further";
}

// The player has deleted the account, and begins anew before the service answers.
TEST_F(DataPersistenceServiceTest, TheEmptyCopyOfADeletionTakesNothingFromTheNewGame) {
	SaveData emptied;
	emptied.newGames = 1;
	emptied.writes = {{SaveHeader::Writer(), 9}};
	cloud->Put(emptied);
	cloud->isSlow = true;
	Connect();
	SignIn("acc");
	Begin();
	ASSERT_TRUE(RunUntil([&] { return cloud->heldCount() == 1; }));
	Pass(4.1);
	Change(3);
	cloud->isSlow = false;
	cloud->AnswerAll();
	FinishWork();
	Pause();
	ASSERT_TRUE(RunUntil([&] { return cloud->publishes == 1; }));
	EXPECT_EQ(Saved(), 3);
	EXPECT_EQ(Load()->newGames, 1);
	EXPECT_GT(cloud->Published().writes[SaveHeader::Writer()], 9)
		<< "else other devices would not see that it was played";
}

TEST_F(DataPersistenceServiceTest, AcceptsOnlyAccountsThatCanNameAFolder) {
	service = Make<DataPersistenceService>(cloud, authentication, analytics);
	for (const char* id : {"../p", "a/b", ".."}) {
		Task<> start = service->Initialize(id, {});
		EXPECT_THROW(start.result(), ArgumentException) << id;
	}
}

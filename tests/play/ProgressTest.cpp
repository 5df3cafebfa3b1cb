#include "game/account/NetworkConnection.h"
#include "game/app/AppScope.h"
#include "game/app/GameComponents.h"
#include "game/app/GameRestartHandler.h"
#include "game/app/GameScope.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/preferences/LocalPersistencePlayer.h"
#include "game/rules/AppDateTime.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/SaveFiles.h"
#include "game/save/SaveSettings.h"
#include "game/save/storages/PlayerProfileStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/shell/PreloaderView.h"
#include "kit/FullDisk.h"
#include "kit/RecordingLog.h"
#include "kit/RunUntil.h"
#include "kit/TestDevice.h"
#include "kit/TestFolder.h"
#include "services/AccountService.h"
#include "services/DocumentService.h"
#include "services/LocalServices.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/EngineComponents.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/assets/ShippedData.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/ExitStatus.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/phone/LocalNotifications.h"
#include "velmora/engine/scene/Scenes.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/account/IPlatformAccountManager.h"
#include "velmora/platform/builder/VelmoraPlatform.h"
#include "velmora/platform/core/PlatformSettings.h"
#include "velmora/platform/device/IPlatformIdentification.h"
#include "velmora/platform/profiles/PlayerProfileManager.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <latch>

using testing::HasSubstr;

namespace {

constexpr AreaIndex Reached(0, 2, 3);

// One life of the game's process, from the boot scene to the quit.
class Process {
public:
	explicit Process(TestFolder& folder, double loadingFrame = 0) {
		folder.RestartProcess();
		LocalPersistencePlayer::ForgetPlayer();
		GameRestartHandler::ForgetProcess();
		Scenes::Load("Boot");
		// Time stands still at first, or the cloud sync would time out on a busy machine.
		EXPECT_TRUE(
			StepUntil(engine, loadingFrame, [this] { return engine.world.Find<GameScope>() || !message().empty(); }));
		EXPECT_TRUE(StepUntil(engine, 1.0 / 30, [this] { return hasStarted() || !message().empty(); }));
	}
	~Process() {
		Quit();
		NetworkConnection::StopNetworkConnectionChecks();
	}

	static bool hasStarted() { return GameScope::IsGameUp(); }
	// On the loading screen.
	std::string message() {
		const PreloaderView* view = engine.world.Find<PreloaderView>();
		return view ? view->messageText->text() : "";
	}
	AreaIndex stage() { return saves().Load<PlayerStorage>()->highestAchievedStage; }
	void Reach(AreaIndex stage) {
		saves().Load<PlayerStorage>()->highestAchievedStage = stage;
		saves().ForceSave();
	}
	// Gives the exit code.
	int Quit() {
		AppLifecycle::Current().RaiseQuit();
		return ExitStatus::Current().code;
	}
	DataPersistenceService& saves() {
		return engine.world.Find<AppScope>()->scope()->Reference<DataPersistenceService>();
	}

	Replaced<AppLifecycle> lifecycle{AppLifecycle::MakeDefault()};
	Replaced<ExitStatus> exitStatus{ExitStatus::MakeDefault()};
	Engine engine;
};

// A device on which the real game was played before, and whose files then come to harm.
class ProgressTest : public testing::Test {
protected:
	ProgressTest() {
		Catalogue::Open({"build/content"});
		RegisterEngineComponents();
		RegisterGameComponents();
		device.reachable = Reachability::NotReachable;
		Process game(folder);
		for (int write = 0; write < 4; ++write) game.Reach(Reached);
	}

	static std::vector<std::string> Find(std::string_view pattern) {
		return Files::FilesIn(Folders::Current().persistent, pattern, true);
	}
	static std::vector<std::string> Saves() { return Find("sv_*.json"); }

	// Changes the JSON inside the file.
	static void Edit(const std::string& path, const std::function<void(JsonValue& save)>& edit) {
		const auto settings = ReadShipped<SaveSettings>("save");
		const Cipher cipher(settings.key, settings.iv, CipherPadding::Zeros);
		JsonValue save = JsonValue::Parse(cipher.Decrypt(FromBase64(Files::ReadAllText(path))));
		edit(save);
		Files::WriteAllText(path, ToBase64(cipher.Encrypt(save.Write())));
	}
	static bool Tells(Process& game, std::string_view part) {
		return std::ranges::any_of(
			game.engine.world.FindAll<Label>(), [part](const auto& label) { return label->text().contains(part); });
	}
	// Reading it fails, also for the administrator, as reading somebody else's file does.
	static void MakeUnreadable(const std::string& path) {
		Files::Delete(path);
		std::filesystem::create_symlink("/proc/self/mem", path);
	}

	TestFolder folder;
	TestDevice device;
	Replaced<ILocalNotifications> notifications{ILocalNotifications::MakeDefault()};
	RecordingLog log;
};

// The same after the game has been online, so that the cloud holds the progress too.
class CloudProgressTest : public ProgressTest {
protected:
	CloudProgressTest() {
		device.reachable = Reachability::ReachableViaLocalAreaNetwork;
		Process game(folder);
		EXPECT_TRUE(game.saves().cloudSyncDone());
		account = VelmoraPlatform::current()->identification->player()->accountId();
		game.Reach(Reached);
		EXPECT_TRUE(StepUntil(
			game.engine, 0, [] { return LocalPersistencePlayer::GetLastCloudSaveTimestampKey("SaveData") != 0; }));
	}

	// The time stamp of the account's save in the cloud.
	std::int64_t CloudVersion(const std::string& accountId) {
		return services.Get<DocumentService>()
			->Find(DocumentService::Visibility::Private, accountId, "SaveData")
			.value()
			.timestamp;
	}
	void SwitchAccount(Process& game, const std::string& accountId) {
		const std::string token = services.Get<AccountService>()->IssueToken(accountId);
		bool isSwitched = false;
		dynamic_cast<IPlatformAccountManagerInternal&>(*VelmoraPlatform::current()->account)
			.SwitchAccount(accountId, token, [&](const auto& result) { isSwitched = !result.error; });
		EXPECT_TRUE(StepUntil(game.engine, 0, [&] { return isSwitched; }));
	}

	std::string account;
	LocalServices services;
	Replaced<PlatformSettings> settings{std::make_shared<PlatformSettings>(services.Settings())};
};

} // namespace

TEST_F(ProgressTest, OutlivesADamagedIdentity) {
	const std::string identity = Find("player_data.json").at(0);
	Files::WriteAllText(identity, "{\"acc");
	EXPECT_EQ(Process(folder).stage(), Reached) << "by the identification";
	EXPECT_EQ(Files::ReadAllText(identity + ".bak"), "{\"acc");

	Files::WriteAllText(identity, "");
	Files::WriteAllText(Find("platform_identification.json").at(0), "");
	EXPECT_EQ(Process(folder).stage(), Reached) << "by the save's folder";
}

TEST_F(ProgressTest, AFileThatCannotBeOpenedStopsTheStartAndStays) {
	const std::vector<std::string> before = Saves();
	Preferences::Current().SetText("language_override", "pt-BR");
	Preferences::Current().Save();
	// The identity is read before the language is chosen.
	for (const std::string& path : {Find("player_data.json").at(0), before.back()}) {
		const std::string content = Files::ReadAllBytes(path);
		MakeUnreadable(path);
		{
			Process game(folder);
			EXPECT_THAT(game.message(), HasSubstr("não consegue abrir")) << path;
			EXPECT_NE(game.Quit(), 0);
		}
		EXPECT_TRUE(std::filesystem::is_symlink(path));
		EXPECT_EQ(Saves(), before);
		Files::WriteAllBytes(path, content);
	}
	EXPECT_EQ(Process(folder).stage(), Reached);
}

TEST_F(ProgressTest, AFolderThatCannotBeEnteredIsNoNewGame) {
	const std::filesystem::path data = Folders::Current().persistent;
	const std::filesystem::path aside = data.string() + "-aside";
	std::filesystem::rename(data, aside);
	std::filesystem::create_symlink(data, data);
	{
		Process game(folder);
		EXPECT_THAT(game.message(), HasSubstr("cannot open your save files"));
		EXPECT_NE(game.Quit(), 0);
	}
	std::filesystem::remove(data);
	std::filesystem::rename(aside, data);
	EXPECT_EQ(Process(folder).stage(), Reached);
}

TEST_F(ProgressTest, AGameThatIsTooOldToGoOnIsKept) {
	for (const std::string& path : Saves()) {
		Edit(path, [](JsonValue& save) { save["SchemaVersion"] = "0.14.0"; });
	}
	const std::string original = Files::ReadAllText(Saves().back());
	{
		Process game(folder);
		EXPECT_EQ(game.stage(), AreaIndex());
		for (int write = 0; write < 5; ++write) game.Reach({0, 0, 1});
	}
	EXPECT_EQ(Files::ReadAllText(Find("outdated.json.bak").at(0)), original);
}

TEST_F(ProgressTest, ASaveOfANewerGameIsExplained) {
	Edit(Saves().back(), [](JsonValue& save) { save["ApplicationVersion"] = "99.0.0"; });
	Process game(folder);
	EXPECT_THAT(game.message(), HasSubstr("newer version"));
	EXPECT_NE(game.Quit(), 0);
}

TEST_F(ProgressTest, TheOriginalsOfADamagedSaveAreNeverPruned) {
	for (const std::string& path : Saves()) {
		Edit(path, [](JsonValue& save) { save["Storages"]["InventoryStorage"] = "{broken"; });
	}
	const std::string newest = Saves().back();
	const std::string original = Files::ReadAllText(newest);
	{
		Process game(folder);
		EXPECT_EQ(game.stage(), Reached);
		for (int write = 0; write < 5; ++write) game.Reach(Reached);
	}
	EXPECT_FALSE(Files::Exists(newest));
	EXPECT_EQ(Files::ReadAllText(newest + ".bak"), original);
	SaveFiles files(std::filesystem::path(newest).parent_path(), ReadShipped<SaveSettings>("save"));
	EXPECT_TRUE(files.LoadData()->hasLostStorage) << "so that it never replaces a whole cloud copy";
}

TEST_F(ProgressTest, OnAFullDiskTheGameStartsAndSaysSoOnce) {
	const FullDisk full;
	Process game(folder);
	ASSERT_TRUE(game.hasStarted());
	EXPECT_EQ(game.stage(), Reached);
	const auto isTold = [&game] { return Tells(game, "cannot be saved"); };
	game.Reach({1, 0, 0});
	ASSERT_TRUE(StepUntil(game.engine, 0.01, isTold));
	ASSERT_TRUE(StepUntil(game.engine, 0.1, std::not_fn(isTold)));
	game.Reach({1, 0, 1});
	game.Reach({1, 0, 2});
	for (int frame = 0; frame < 3; ++frame) game.engine.Step(0.01);
	EXPECT_FALSE(isTold());

	// For a clock that is set back the game restarts, but not if that led back to the last save.
	AppDateTime::SetSource([] { return DateTime::UtcNow().AddDays(-2); });
	for (int frame = 0; frame < 6; ++frame) game.engine.Step(0.5);
	AppDateTime::SetSource({});
	ASSERT_TRUE(game.hasStarted());
	EXPECT_EQ(game.stage(), AreaIndex(1, 0, 2));
	EXPECT_NE(game.Quit(), 0);
}

TEST_F(ProgressTest, ThePlayerIsToldOnceThatNoSaveCouldBeRead) {
	for (const std::string& path : Saves()) Files::WriteAllText(path, "");
	const auto isTold = [](Process& game) { return Tells(game, "is damaged"); };
	{
		Process game(folder);
		ASSERT_TRUE(StepUntil(game.engine, 0.01, [&] { return isTold(game); }));
		ASSERT_TRUE(StepUntil(game.engine, 0.1, [&] { return !isTold(game); }));
		game.Reach(Reached);
	}
	Process game(folder);
	for (int frame = 0; frame < 10; ++frame) game.engine.Step(0.1);
	EXPECT_FALSE(isTold(game));
	EXPECT_EQ(game.stage(), Reached);
}

TEST_F(ProgressTest, OneBannerAboutTheSaveWaitsForTheOther) {
	for (const std::string& path : Saves()) Files::WriteAllText(path, "");
	const FullDisk full;
	Process game(folder);
	const auto tellsOfDamage = [&game] { return Tells(game, "is damaged"); };
	const auto tellsOfDisk = [&game] { return Tells(game, "cannot be saved"); };
	ASSERT_TRUE(StepUntil(game.engine, 0.01, tellsOfDamage));
	EXPECT_FALSE(game.saves().TrySave());
	ASSERT_TRUE(StepUntil(game.engine, 0.1, [&] { return !tellsOfDamage() || tellsOfDisk(); }));
	EXPECT_FALSE(tellsOfDamage());
	EXPECT_TRUE(StepUntil(game.engine, 0.1, tellsOfDisk));
}

TEST_F(CloudProgressTest, ANewSaveThatMissedTheCloudCopyDoesNotReplaceIt) {
	for (const std::string& path : Saves()) Files::Delete(path);
	services.Inject({.kind = FaultKind::Error, .path = "/documents", .status = 403});
	{
		Process game(folder);
		ASSERT_EQ(game.stage(), AreaIndex());
		game.Reach({0, 0, 1});
	}
	// However much later that was.
	Edit(Saves().back(), [](JsonValue& save) { save["Timestamp"] = save["Timestamp"].AsInteger() + 1000; });
	services.ClearFaults();
	EXPECT_EQ(Process(folder).stage(), Reached);
}

TEST_F(CloudProgressTest, OneWrongAnswerThatThereIsNoCloudCopyDoesNotCostIt) {
	for (const std::string& path : Saves()) Files::Delete(path);
	services.Inject({.kind = FaultKind::Error, .path = "/documents", .method = "GET", .status = 404});
	{
		Process game(folder);
		ASSERT_EQ(game.stage(), AreaIndex());
		game.Reach({0, 0, 1});
	}
	services.ClearFaults();
	EXPECT_EQ(Process(folder).stage(), Reached);
}

TEST_F(CloudProgressTest, LostPreferencesDoNotCostWhatWasWonOffline) {
	constexpr AreaIndex later(1, 0, 0);
	device.reachable = Reachability::NotReachable;
	services.Inject({.kind = FaultKind::Down});
	Files::Delete(Files::Join(Folders::Current().device, "preferences.json"));
	Process(folder).Reach(later);
	services.ClearFaults();
	device.reachable = Reachability::ReachableViaLocalAreaNetwork;
	EXPECT_EQ(Process(folder).stage(), later);
}

// Who begins again before the old game is found has a new profile as well.
TEST_F(CloudProgressTest, ThePublishedNameOutlivesALostSave) {
	constexpr auto visibility = DocumentService::Visibility::Public;
	const std::string id = PlayerProfileManager::DocumentId;
	const auto published = [&] { return services.Get<DocumentService>()->Find(visibility, account, id).value(); };
	const std::int64_t version = services.Get<DocumentService>()->Store(
		visibility, account, id, JsonValue::Parse(R"({"Name":"Robin","Metadata":{"avatar_id":"rat"}})"));
	for (const std::string& path : Saves()) Files::Delete(path);
	device.reachable = Reachability::NotReachable;
	{
		Process game(folder);
		game.saves().Load<PlayerProfileStorage>()->SetMetadata({{"avatar_id", "camel"}});
		game.Reach({0, 0, 1});
	}
	device.reachable = Reachability::ReachableViaLocalAreaNetwork;
	Process game(folder);
	ASSERT_EQ(game.stage(), Reached);
	// The game keeps the published figures up to date.
	ASSERT_TRUE(StepUntil(game.engine, 1.0 / 30, [&] { return published().timestamp > version; }));
	const JsonValue profile = published().data;
	EXPECT_EQ(profile["Name"], "Robin");
	EXPECT_EQ(profile["Metadata"]["avatar_id"], "rat");
}

// The save is compressed on a worker. By the time it is sent, the player may have recovered an older account.
TEST_F(CloudProgressTest, ARecoveredAccountNeverGetsTheSaveOfTheFormerOne) {
	std::string older;
	{
		TestFolder otherDevice;
		Process game(otherDevice);
		older = VelmoraPlatform::current()->identification->player()->accountId();
		services.Get<DocumentService>()->Store(DocumentService::Visibility::Private, older, "SaveData", "precious");
	}
	Process game(folder);
	const std::int64_t version = CloudVersion(older);
	const auto busy = std::make_shared<std::latch>(1);
	for (int worker = 0; worker < 64; ++worker) WorkerPool::Start([busy] { busy->wait(); });
	game.saves().ForceSave();
	SwitchAccount(game, older);
	busy->count_down();
	WorkerPool::WaitUntilIdle(20);
	game.engine.Step(0); // sends what the workers have prepared
	EXPECT_TRUE(StepUntil(game.engine, 0, [] { return !HttpRequest::isAnyUploading(); }));
	EXPECT_EQ(CloudVersion(older), version);
}

TEST_F(CloudProgressTest, ADamagedSaveGivesWayToTheWholeCloudCopy) {
	for (const std::string& path : Saves()) {
		Edit(path, [](JsonValue& save) {
			save["Storages"]["PlayerStorage"] = "{broken";
			save["Timestamp"] = save["Timestamp"].AsInteger() + 1000;
		});
	}
	device.reachable = Reachability::NotReachable;
	Process(folder).Reach({0, 0, 1});
	device.reachable = Reachability::ReachableViaLocalAreaNetwork;
	EXPECT_EQ(Process(folder).stage(), Reached);
}

TEST_F(CloudProgressTest, SavingGoesOnAfterADeletionThatIsNeverAnswered) {
	constexpr AreaIndex later(1, 0, 0);
	{
		Process game(folder);
		services.Inject({.kind = FaultKind::Slow, .path = "/documents", .delay = 60});
		const Task<> deletion = game.saves().DeleteSave();
		ASSERT_TRUE(StepUntil(game.engine, 1, [&] { return deletion.isEnded(); }));
		EXPECT_THROW(deletion.result(), TimeoutException);
		game.Reach(later);
	}
	device.reachable = Reachability::NotReachable;
	EXPECT_EQ(Process(folder).stage(), later);
}

class TwoDevicesTest : public CloudProgressTest, public testing::WithParamInterface<FaultKind> {};

TEST_P(TwoDevicesTest, ProgressTravelsBothWaysAlthoughResponsesFail) {
	constexpr AreaIndex further(0, 3, 1);
	{
		TestFolder tablet;
		TestDevice tabletDevice;
		tabletDevice.deviceId = "tablet";
		{
			Process game(tablet);
			SwitchAccount(game, account);
		}
		Process game(tablet);
		ASSERT_EQ(game.stage(), Reached);

		const std::int64_t before = CloudVersion(account);
		services.Inject({.kind = GetParam(), .path = "/documents", .method = "POST", .delay = 60});
		// Saves tell their time in whole seconds.
		const std::int64_t second = DateTime::UtcNow().unixSeconds();
		ASSERT_TRUE(StepUntil(game.engine, 0, [&] { return DateTime::UtcNow().unixSeconds() > second; }));
		game.Reach(further);
		ASSERT_TRUE(StepUntil(game.engine, 0, [&] { return CloudVersion(account) > before; }));
	}
	// The phone's first fetch fails, so it starts with its old save, which must not replace the newer one.
	services.Inject({.kind = GetParam(), .path = "/documents", .delay = 60});
	Process(folder, 1.0 / 100).saves().ForceSave();
	services.ClearFaults();
	EXPECT_EQ(Process(folder).stage(), further);
}

TEST_F(CloudProgressTest, TheGameThatGotFurtherGoesOnAlthoughAnotherDeviceWasPlayedLater) {
	constexpr AreaIndex further(0, 5, 0);
	device.reachable = Reachability::NotReachable;
	Process(folder).Reach(further);
	{
		TestFolder tablet;
		TestDevice tabletDevice;
		tabletDevice.deviceId = "tablet";
		{
			Process game(tablet);
			SwitchAccount(game, account);
		}
		Process game(tablet);
		ASSERT_EQ(game.stage(), Reached);
		EXPECT_FALSE(LocalPersistenceDevice::playedElsewhere()) << "it only goes on";
		const std::int64_t before = CloudVersion(account);
		const std::int64_t second = DateTime::UtcNow().unixSeconds();
		ASSERT_TRUE(StepUntil(game.engine, 0, [&] { return DateTime::UtcNow().unixSeconds() > second; }));
		game.Reach({0, 2, 4});
		ASSERT_TRUE(StepUntil(game.engine, 0, [&] { return CloudVersion(account) > before; }));
	}
	device.reachable = Reachability::ReachableViaLocalAreaNetwork;
	EXPECT_EQ(Process(folder).stage(), further);
}

INSTANTIATE_TEST_SUITE_P(, TwoDevicesTest, testing::Values(FaultKind::Slow, FaultKind::Cut, FaultKind::Garbage),
	[](const auto& info) { return NameOf(info.param); });

#include "kit/Monkey.h"

#include "game/data/FeatureFlags.h"
#include "kit/CacheComparison.h"
#include "kit/LockstepTransport.h"
#include "kit/Replaced.h"
#include "kit/TestClock.h"
#include "kit/TestDevice.h"
#include "kit/TutorialBot.h"
#include "services/ConfigurationService.h"
#include "services/LocalServices.h"
#include "services/Rivals.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/assets/ShippedData.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/core/PlatformSettings.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

// The prepared saves, and one that a player has left in the middle of a tutorial.
ENUM(Beginning, Nothing, New, InLesson, AfterLessons, MiddleGame, EndGame);
ENUM(Flags, ShippedFlags, OppositeFlags);
// Online, the stand-in misbehaves.
ENUM(Connection, Offline, Online);
using Setting = std::tuple<Beginning, Flags, Connection>;

constexpr int ActionsPerRound = 125;
// The tutorials are followed for up to so many hands and dialogues, or seconds.
constexpr int LessonSteps = 90;
constexpr double LessonTime = 900;

// What the game logs, and lives with, when a service fails or a sign-in is not to be had on this device.
constexpr const char* FailedRequests[] = {"Error Publishing", "Error Fetching from the Cloud", "leaderboard",
	"Leaderboard", "player profile", "Network error", "Account was not persisted", "Failed to fetch remote config",
	"Facebook", "Account recover failed", "Failed to connect", "Failed to associate", "PlatformRequestException",
	"[HandleAuthentication"};

int FromEnvironment(const char* name, int usual) {
	const char* value = std::getenv(name);
	return value ? Parse<int>(value) : usual;
}

std::string FlagsAsJson(Flags which) {
	const JsonValue flags = JsonValue::Parse(ToJson(ReadShipped<FeatureFlags>("FeatureFlags")));
	if (which == Flags::ShippedFlags) return flags.Write();
	JsonValue opposite;
	for (const auto& [name, flag] : flags.members()) opposite[name] = !FromJson<bool>(flag);
	return opposite.Write();
}

std::set<std::string> AllPopups() {
	// These three share the template of every question.
	std::set<std::string> popups{
		"OutOfResourcesPopupViewController", "SmartGemsPopupViewController", "SmartOORPopupViewController"};
	for (const auto& file : std::filesystem::recursive_directory_iterator("content")) {
		if (file.path().extension() == ".xml" && Files::ReadAllText(file.path()).contains("viewGroup="))
			popups.insert(file.path().stem());
	}
	return popups;
}

// MONKEY_SEED=n plays other games, MONKEY_ROUNDS=n longer or shorter ones.
class MonkeyTest : public testing::TestWithParam<Setting> {
protected:
	void Play(int rounds) {
		const auto [beginning, flags, connection] = GetParam();
		const std::string flagsAsJson = FlagsAsJson(flags);
		player.ShipFeatureFlags(flagsAsJson);
		if (connection == Connection::Online) GoOnline(flagsAsJson);
		player.TolerateError("[RateUsAsync"); // this device has no store to review the game in
		Begin(beginning);
		for (; round < FromEnvironment("MONKEY_ROUNDS", rounds); ++round) {
			if (services) Misbehave();
			monkey.Act(ActionsPerRound);
			// After every round, because each restart fills the caches anew.
			ASSERT_EQ(CompareAtBattle(), "");
			monkey.WatchBattle();
		}
	}
	// A failure may be logged by whoever has handled it, but none may get away.
	void SetUp() override {
		escapes = Log::escapes().Bind([](const Log::Escape& escape) {
			ADD_FAILURE() << "Nobody caught: " << Describe(escape.exception).message
						  << Describe(escape.exception).stack;
		});
	}
	void TearDown() override {
		std::printf("Played %d rounds of %d actions\n", round, ActionsPerRound);
		escapes->Dispose();
		player.ResizeWindow(1080, 1920);
	}

	// The test command lists those that no setting has met.
	void ReportPopups() {
		for (const std::string& popup : AllPopups())
			std::printf("[ %8s ] %s\n", monkey.popupsMet().contains(popup) ? "REACHED" : "MISSED", popup.c_str());
	}

private:
	void Begin(Beginning beginning) {
		switch (beginning) {
		case Beginning::Nothing: return player.Start(PreparedSave::Nothing);
		case Beginning::New: return player.Start(PreparedSave::New);
		case Beginning::InLesson: return LeaveInLesson();
		case Beginning::AfterLessons: return player.Start(PreparedSave::AfterLessons);
		case Beginning::MiddleGame: return player.Start(PreparedSave::MiddleGame);
		case Beginning::EndGame: return player.Start(PreparedSave::EndGame);
		}
	}
	void LeaveInLesson() {
		bot.lessonsMayBeGivenUp = true;
		bot.Begin(random.Range(1, 4));
		const int steps = random.Range(LessonSteps / 4, LessonSteps);
		const double end = player.clock().running + LessonTime;
		bot.PlayUntil("the lesson to leave", [&] { return bot.steps >= steps || player.clock().running > end; });
		player.Reopen();
	}
	void GoOnline(const std::string& flagsAsJson) {
		AddRivals(services.emplace());
		JsonValue flags = JsonValue::Parse(flagsAsJson);
		// These two ship switched off, for a service to turn them on.
		flags["LeaderboardEnabled"] = true;
		flags["RateUsEnabled"] = true;
		services->Get<ConfigurationService>()->SetScope("FeatureFlags", flags);
		settings.emplace(std::make_shared<PlatformSettings>(services->Settings()));
		player.device().reachable = Reachability::ReachableViaLocalAreaNetwork;
		player.pausesForNetwork = false;
		for (const char* failure : FailedRequests) player.TolerateError(failure);
		// A request that a restart has cut short has no screen left to tell of it.
		player.TolerateError("Can't show toast");
	}
	// Each round has its own weather: failures of one kind, slow responses, or no network at all.
	void Misbehave() {
		constexpr FaultKind Kinds[] = {FaultKind::Cut, FaultKind::Garbage, FaultKind::Error, FaultKind::Down};
		constexpr int Statuses[] = {400, 401, 404, 429, 500, 503};
		services->ClearFaults();
		services->Inject({.kind = Kinds[random.Range(0, std::size(Kinds))],
			.count = random.Range(0, 2) == 0 ? 0 : random.Range(1, 12),
			.status = Statuses[random.Range(0, std::size(Statuses))]});
		transport->longestLatency = random.Range(0, 4) == 0 ? 8 : 0.3f;
		player.device().reachable = random.Range(0, 8) == 0 ? Reachability::NotReachable
															: Reachability::ReachableViaLocalAreaNetwork;
	}
	// Rewards that are still in the air reach the caches later than the save.
	std::string CompareAtBattle() {
		monkey.ReturnToBattle();
		std::string differences = CompareCachesWithSave(player.scope());
		for (int second = 0; second < 30 && !differences.empty(); ++second) {
			player.Wait(1);
			monkey.ReturnToBattle();
			differences = CompareCachesWithSave(player.scope());
		}
		return differences;
	}
	static std::uint64_t Seed() {
		const auto [beginning, flags, connection] = GetParam();
		return FromEnvironment("MONKEY_SEED", 1) * 1000 + std::to_underlying(beginning) * 100 +
			std::to_underlying(flags) * 10 + std::to_underlying(connection);
	}

	int round = 0;
	Token escapes;
	RandomEngine random{~Seed()};
	const std::shared_ptr<LockstepTransport> transport = std::make_shared<LockstepTransport>(Seed());
	Replaced<IHttpTransport> replacedTransport{transport};
	std::optional<LocalServices> services;
	std::optional<Replaced<PlatformSettings>> settings;
	TutorialBot bot{"monkey"};
	TestPlayer& player = bot.player;
	Monkey monkey{player, Seed()};
};

TEST_P(MonkeyTest, FindsNoFault) { Play(2); }

using MonkeyLong = MonkeyTest;
// 300,000 actions over the 24 settings.
TEST_P(MonkeyLong, FindsNoFault) {
	Play(100);
	ReportPopups();
}

const auto NameOfSetting = [](const testing::TestParamInfo<Setting>& setting) {
	const auto [beginning, flags, connection] = setting.param;
	return Format("{0}{1}{2}", beginning, flags, connection);
};

using enum Beginning;
using enum Flags;
using enum Connection;

INSTANTIATE_TEST_SUITE_P(, MonkeyTest,
	testing::Values(Setting{Nothing, ShippedFlags, Offline}, Setting{New, OppositeFlags, Online},
		Setting{InLesson, ShippedFlags, Online}, Setting{AfterLessons, OppositeFlags, Offline},
		Setting{MiddleGame, ShippedFlags, Online}, Setting{EndGame, OppositeFlags, Offline}),
	NameOfSetting);
INSTANTIATE_TEST_SUITE_P(, MonkeyLong,
	testing::Combine(testing::Values(Nothing, New, InLesson, AfterLessons, MiddleGame, EndGame),
		testing::Values(ShippedFlags, OppositeFlags), testing::Values(Offline, Online)),
	NameOfSetting);

} // namespace

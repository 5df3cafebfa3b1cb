#include "kit/Monkey.h"

#include "kit/CacheComparison.h"
#include "kit/Replaced.h"
#include "kit/TestDevice.h"
#include "platform/core/PlatformSettings.h"
#include "services/ConfigurationService.h"
#include "services/LocalServices.h"
#include "services/Rivals.h"

#include <gtest/gtest.h>

#include <filesystem>

namespace {

struct Setting {
	const char* name;
	PreparedSave save;
	// Against a stand-in that misbehaves, and with the feature flags the other way round.
	bool isOnline;
};

const auto Settings = testing::Values(Setting{"First", PreparedSave::Nothing, false},
	Setting{"New", PreparedSave::New, true}, Setting{"Early", PreparedSave::AfterLessons, false},
	Setting{"EarlyOnline", PreparedSave::AfterLessons, true}, Setting{"Middle", PreparedSave::MiddleGame, false},
	Setting{"MiddleOnline", PreparedSave::MiddleGame, true}, Setting{"End", PreparedSave::EndGame, false},
	Setting{"EndOnline", PreparedSave::EndGame, true});

constexpr const char* OtherFlags = R"({"RateUsEnabled": true, "LeaderboardEnabled": true, "NewSkillUnlockMotion": true,
	"FourthPartySlotUnlocked": true, "FeatureUnlockPreviewPopupEnabled": false})";

// What the game logs, and lives with, when a service fails or a sign-in is not to be had on this device.
constexpr const char* FailedRequests[] = {"Error Publishing", "leaderboard", "Leaderboard", "player profile",
	"Network error", "Account was not persisted", "Failed to fetch remote config", "Facebook", "Account recover failed",
	"Failed to connect", "Failed to associate"};

class MonkeyTest : public testing::TestWithParam<Setting> {
protected:
	void Play(int rounds, std::uint64_t seed) {
		if (GetParam().isOnline) GoOnline();
		player.Start(GetParam().save);
		Monkey monkey(player, seed);
		for (int round = 0; round < rounds; ++round) {
			if (services) Misbehave(round);
			monkey.Act(ActionsPerRound);
			monkey.ReturnToBattle();
		}
		player.ResizeWindow(1080, 1920);
		popupsMet = monkey.popupsMet();
		ExpectCachesToEqualSave();
	}
	void TellPopupsNeverMet() const {
		for (const auto& file : std::filesystem::recursive_directory_iterator("content")) {
			const std::string name = file.path().stem();
			if (name.ends_with("PopupView") && !popupsMet.contains(name)) std::printf("Never met: %s\n", name.c_str());
		}
	}

	static constexpr int ActionsPerRound = 150;

private:
	void GoOnline() {
		AddRivals(services.emplace());
		services->Get<ConfigurationService>()->SetScope("FeatureFlags", JsonValue::Parse(OtherFlags));
		settings.emplace(std::make_shared<Velmora::PlatformSettings>(services->Settings()));
		player.device().reachable = Reachability::ReachableViaLocalAreaNetwork;
		for (const char* failure : FailedRequests) player.TolerateError(failure);
	}
	void Misbehave(int round) {
		constexpr FaultKind Kinds[] = {FaultKind::Cut, FaultKind::Garbage, FaultKind::Error, FaultKind::Down};
		services->Inject({.kind = Kinds[round % std::size(Kinds)], .count = 3});
	}
	// Rewards that are still in the air reach the caches later than the save.
	void ExpectCachesToEqualSave() {
		std::string differences = CompareCachesWithSave(player.scope());
		for (int second = 0; second < 30 && !differences.empty(); ++second) {
			player.Wait(1);
			differences = CompareCachesWithSave(player.scope());
		}
		EXPECT_EQ(differences, "");
	}

	std::optional<LocalServices> services;
	std::optional<Replaced<Velmora::PlatformSettings>> settings;
	TestPlayer player{TestPlayer::Closed()};
	std::set<std::string> popupsMet;
};

// MONKEY_SEED=n plays another game.
std::uint64_t Seed() {
	const char* seed = std::getenv("MONKEY_SEED");
	return seed ? std::stoull(seed) : 1;
}

TEST_P(MonkeyTest, FindsNoFault) { Play(2, Seed()); }

using MonkeyLong = MonkeyTest;
// 300,000 actions over all settings.
TEST_P(MonkeyLong, FindsNoFault) {
	Play(250, Seed());
	TellPopupsNeverMet();
}

const auto NameOfSetting = [](const testing::TestParamInfo<Setting>& setting) {
	return std::string(setting.param.name);
};
INSTANTIATE_TEST_SUITE_P(, MonkeyTest, Settings, NameOfSetting);
INSTANTIATE_TEST_SUITE_P(, MonkeyLong, Settings, NameOfSetting);

} // namespace

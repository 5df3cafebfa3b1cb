#include "game/config/RemoteConfigManager.h"

#include "game/config/RemoteConfig.h"
#include "game/preferences/LocalPersistencePlayer.h"
#include "kit/GameLog.h"
#include "kit/TestFolder.h"
#include "velmora/engine/Engine.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/tasks/Completion.h"
#include "velmora/platform/configuration/IConfiguration.h"

#include <gtest/gtest.h>

namespace {

// Answers with scopes, fails with a message, or keeps everybody waiting.
class FakeConfiguration : public Owned, public IConfiguration {
public:
	Task<Result<Scopes>> FetchScopes(std::vector<std::string>, GetScopesArguments) override {
		co_await answered.Wait();
		if (thrown) std::rethrow_exception(thrown);
		if (!failure.empty()) co_return std::make_exception_ptr(Exception(failure));
		Scopes::Map found;
		for (const auto& [name, text] : scopes) found.Set(name, {name, JsonValue::Parse(text)});
		co_return Scopes(found);
	}
	// The shipped ones.
	Task<Result<Scopes>> FetchScopes(std::vector<std::string>, ConfigSource, GetScopesArguments) override {
		Scopes::Map shipped;
		shipped.Set("FeatureFlags", {"FeatureFlags", JsonValue::Parse(R"({"StoreV2Enabled": true})")});
		co_return Scopes(shipped);
	}
	// The game uses none of the rest.
	Task<> CleanDiskCache() override { return {}; }
	void FetchManyFromRemote(std::function<void(const Result<>&)>, std::vector<std::string>, HttpFields) override {}
	void FetchScopeFromRemote(std::function<void(const Result<ConfigScope>&)>, std::string, HttpFields) override {}
	bool GetByType(const TypeDescriptor&, void*, const std::string&) const override { return false; }

	OrderedMap<std::string, std::string> scopes;
	std::string failure;
	std::exception_ptr thrown;
	Completion<> answered;
};

struct Case {
	const char* what;
	const char* storedKey;
	const char* calibration; // the scope; null: there is none
	const char* override;
	const char* dataSet; // chosen, told by its enemy
	const char* newStoredKey;
};

constexpr Case Cases[] = {
	{"the service's choice", "", R"({"CalibrationKey": "newcritters"})", "", "new", "newcritters"},
	{"an older name", "", R"({"CalibrationKey": "test"})", "", "new", "newcritters"},
	{"the stored choice", "newcritters", nullptr, "", "new", "newcritters"},
	{"an empty key", "newcritters", R"({"CalibrationKey": ""})", "", "old", ""},
	{"an override", "", R"({"CalibrationKey": "default"})", "test", "new", "default"},
	{"an unknown override", "", R"({"CalibrationKey": "newcritters"})", "lost", "old", "newcritters"},
	{"a broken scope", "newcritters", R"({"CalibrationKey": {}})", "", "new", "newcritters"},
};

class RemoteConfigManagerTest : public testing::Test {
protected:
	RemoteConfigManagerTest() {
		for (const auto& [file, enemy] : {std::pair("default", "old"), {"newcritters", "new"}}) {
			Files::WriteAllText(Files::Join(folder.path(), file + std::string(".json")),
				R"({"EnemyRepository": {"EnemyList": [{"id": ")" + std::string(enemy) + R"(", "hp": 1}]}})");
		}
		Catalogue::Open({folder.path()});
	}

	std::shared_ptr<RemoteConfig> Choose(double seconds = 1) {
		const auto manager = Make<RemoteConfigManager>(std::vector<std::string>{"default", "newcritters"});
		const auto choice = manager->GetRemoteConfiguration(configuration, {});
		for (double passed = 0; passed < seconds && !choice.isEnded(); passed += 0.5) engine.Step(0.5);
		return choice.isEnded() ? choice.result() : nullptr;
	}
	static std::string EnemyOf(RemoteConfig& config) { return config.enemyRepository().enemies.begin()->key; }

	TestFolder folder;
	GameLog log;
	Engine engine;
	std::shared_ptr<FakeConfiguration> configuration = Make<FakeConfiguration>();
};

} // namespace

TEST_F(RemoteConfigManagerTest, ChoosesTheDataSet) {
	configuration->answered.TrySet();
	for (const Case& each : Cases) {
		SCOPED_TRACE(each.what);
		LocalPersistencePlayer::SetCalibrationKey(each.storedKey);
		Preferences::Current().SetText("calibration_override", each.override);
		configuration->scopes = {{"FeatureFlags", R"({"StoreV2Enabled": true})"}};
		if (each.calibration) configuration->scopes.Set("Calibration", each.calibration);
		const auto config = Choose();
		ASSERT_TRUE(config);
		EXPECT_EQ(EnemyOf(*config), each.dataSet);
		EXPECT_EQ(LocalPersistencePlayer::calibrationKey(), each.newStoredKey);
	}
}

TEST_F(RemoteConfigManagerTest, ABrokenScopeLeavesAllOthersInForce) {
	configuration->answered.TrySet();
	configuration->scopes = {{"EnemyRepository", R"({"Enemies": [{"id": "ghost", "hp": 9}]})"},
		{"EconomyRepository", R"({"CoinsPerBoss": [{"Coins": 1}, {"Coins": 2}]})"}};
	const auto config = Choose();
	ASSERT_TRUE(config);
	EXPECT_TRUE(config->enemyRepository().enemies.Contains("ghost"));
	EXPECT_TRUE(config->economyRepository().coinsPerBoss.empty());
}

TEST_F(RemoteConfigManagerTest, GoesOnWhenTheFetchThrowsOrIsCancelled) {
	configuration->answered.TrySet();
	for (const auto& thrown : {std::make_exception_ptr(Exception("broken")), std::make_exception_ptr(Cancelled())}) {
		configuration->thrown = thrown;
		EXPECT_TRUE(Choose()->featureFlags().storeV2Enabled) << "as shipped";
	}
}

TEST_F(RemoteConfigManagerTest, WithoutScopesTheStoredKeyDecidesAlone) {
	LocalPersistencePlayer::SetCalibrationKey("newcritters");
	Preferences::Current().SetText("calibration_override", "default");
	configuration->answered.TrySet();
	configuration->failure = "[InternetNotReachable]";
	EXPECT_EQ(EnemyOf(*Choose()), "new");
	EXPECT_EQ(log.lines[0], "warning: [InternetNotReachable]");
}

TEST_F(RemoteConfigManagerTest, WaitsSevenSecondsAtMost) {
	EXPECT_FALSE(Choose(6));
	const auto config = Choose(8);
	ASSERT_TRUE(config);
	configuration->answered.TrySet();
	engine.Step(0.1);
}

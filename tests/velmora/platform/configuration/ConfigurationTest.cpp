#include "kit/OnlineFixture.h"
#include "kit/TestDevice.h"
#include "services/ConfigurationService.h"
#include "velmora/base/bytes/Cipher.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/device/Files.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/configuration/ConfigurationManagerSettings.h"
#include "velmora/platform/configuration/ConfigurationOptions.h"
#include "velmora/platform/configuration/IConfiguration.h"
#include "velmora/platform/configuration/cache/CacheFolder.h"

#include <gmock/gmock.h>

using testing::HasSubstr;

namespace {

constexpr const char* Route = "/v1/configurations";
constexpr float Never = 1e9f; // seconds of frame time, which passes quickly here

struct Price {
	std::int32_t coins = 0;

	void List(Members& m) { m("Coins", coins); }
};

// The real platform with the game's shipped settings, whose one shipped scope is "FeatureFlags".
class ConfigurationTest : public OnlineFixture {
protected:
	ConfigurationTest() {
		Catalogue::Open({"build/content"});
		device.appVersion = "1.4.0";
		Serve("A", R"({"coins": 1, "name": "Pão"})");
		Serve("B", R"({"coins": 2})");
	}

	void Serve(const std::string& scope, std::string_view json) {
		services.Get<ConfigurationService>()->SetScope(scope, JsonValue::Parse(json));
	}
	IConfiguration& Start(ConfigurationOptions options = {{}, {}, true, Never}) {
		return *Build(Builder().WithConfiguration(std::move(options)))->configuration;
	}
	// Also waits for what the fetch has handed to the cache.
	Result<Scopes> Fetch(std::vector<std::string> scopes, GetScopesArguments args = {}) {
		const Result<Scopes> result = Await(platform->configuration->FetchScopes(std::move(scopes), std::move(args)));
		WorkerPool::WaitUntilIdle(30);
		return result;
	}
	// "A:Remote B:DiskCache", or the failure's message.
	static std::string Outcome(const Result<Scopes>& result) {
		if (!result.IsSuccessful()) return Describe(result.exception()).message;
		std::vector<std::string> found;
		for (const std::string& name : result.value().ScopesFound())
			found.push_back(name + ":" + NameOf(result.value().GetConfigScope(name)->configSource));
		return Join(found, " ");
	}
	std::string CacheFile(const std::string& scope) const {
		return Folders::Current().persistent + "/configuration-data/production/" + accountId() + "/" + scope;
	}
	void GoOffline() {
		device.reachable = Reachability::NotReachable;
		engine.Step(0.1);
	}

	TestDevice device;
};

} // namespace

TEST_F(ConfigurationTest, EachScopeComesFromTheFirstSourceThatHasIt) {
	Start();
	EXPECT_EQ(Outcome(Fetch({"A", "B", "FeatureFlags", "Lost"})), "A:Remote B:Remote FeatureFlags:EngineJsonFiles");
	EXPECT_FALSE(Files::Exists(CacheFile("FeatureFlags")));
	Serve("B", "null");
	const Result<Scopes> second = Fetch({"B", "A"});
	EXPECT_EQ(Outcome(second), "A:Remote B:DiskCache");
	EXPECT_EQ(second.value().GetConfigScope("B")->Parse<Price>()->coins, 2);
}

TEST_F(ConfigurationTest, TheRequestDescribesThePlayerAndCannotBeInjected) {
	device.graphics.name = "A&environment=staging+1";
	Start();
	Fetch({"A", " ", "B"}, {.appFilters = {{"PLATFORM", "linux"}, {"tier", "a"}, {"tier", "b"}}});
	const ServerRequest request = services.requests(Route).at(0);
	const std::pair<const char*, std::string> parameters[] = {{"configurationScopes", "A, B"}, {"platform", "linux"},
		{"tier", "a,b"}, {"gpuName", device.graphics.name}, {"environment", "production"}, {"playerId", accountId()}};
	for (const auto& [name, value] : parameters) EXPECT_EQ(request.Parameter(name), value) << name;
	EXPECT_THAT(request.query, HasSubstr("tenantId=project:production"));
	EXPECT_THAT(request.query, testing::Not(HasSubstr("attribution")));
}

TEST_F(ConfigurationTest, AFailedFetchNamesEveryCause) {
	Start();
	EXPECT_EQ(Outcome(Fetch({})), "[InvalidScopeArgument:'Scopes Cannot be null or empty']");
	EXPECT_THAT(Outcome(Fetch({" "})),
		HasSubstr(
			"[RemoteRequestFailed:'[Configuration][Source=Remote] Request Failed. Exception: "
			"ConfigurationApiException: no scopes were named. Code=InvalidArgument (3)\nDetails:\n\n"
			"type.googleapis.com/google.rpc.BadRequest:\nField violations:\nconfigurationScopes = is required\n"));
	const std::pair<FaultKind, const char*> faults[] = {
		{FaultKind::Garbage, "[DeserializationFailedOnRemote:"}, {FaultKind::Down, "[InternetNotReachable:"}};
	for (const auto& [kind, cause] : faults) {
		services.ClearFaults();
		services.Inject({kind, Route});
		EXPECT_THAT(Outcome(Fetch({"A"})), testing::StartsWith(cause));
	}
	GoOffline();
	EXPECT_EQ(Outcome(Fetch({"A"})),
		"[InternetNotReachable:'[Configuration][Source=Remote] Internet not reachable']\n"
		"[DirectoryNotFound:'[Configuration][Source=DiskCache] Directory Not Found']\n"
		"[FileNotFound:'[Configuration][Source=EngineJsonFiles] File not found. FileName:A.json']");
}

TEST_F(ConfigurationTest, WithoutAnAddressNothingWaits) {
	const Replaced<PlatformSettings> noAddresses(std::make_shared<PlatformSettings>(JsonValue::Object()));
	const auto fetch = Start().FetchScopes({"A", "FeatureFlags"}, {});
	ASSERT_TRUE(fetch.isEnded());
	EXPECT_EQ(Outcome(fetch.result()), "FeatureFlags:EngineJsonFiles");
}

TEST_F(ConfigurationTest, ASilentServerCostsTheTimeOutAndADamagedFileOneScope) {
	Start();
	Fetch({"A", "B"});
	Files::WriteAllBytes(CacheFile("B"), Files::ReadAllBytes(CacheFile("B")).substr(0, 20));
	services.Inject({.kind = FaultKind::Slow, .path = Route, .delay = 60});
	const auto fetch = Start().FetchScopes({"A", "B", "FeatureFlags"}, {.timeoutInSeconds = 6});
	const auto play = [&](int frames) {
		for (int frame = 0; frame < frames; ++frame) {
			engine.Step(1);
			WorkerPool::WaitUntilIdle(30);
		}
	};
	play(5);
	EXPECT_FALSE(fetch.isEnded());
	play(2);
	ASSERT_TRUE(fetch.isEnded());
	EXPECT_EQ(Outcome(fetch.result()), "A:DiskCache FeatureFlags:EngineJsonFiles");
	EXPECT_THAT(Outcome(Fetch({"B"}, {.timeoutInSeconds = 1})),
		testing::AllOf(testing::StartsWith("[TimeoutException:"), HasSubstr("[DeserializationFailedOnDiskCache:")));
}

TEST_F(ConfigurationTest, CancellingOrDisposingEndsAFetchAtOnce) {
	services.Inject({.kind = FaultKind::Slow, .path = Route, .delay = 60});
	CancellationSource source;
	const auto cancelled = Start().FetchScopes({"A"}, {source.token()});
	const auto abandoned = platform->configuration->FetchScopes({"A"}, {});
	source.Cancel();
	EXPECT_EQ(cancelled.outcome(), TaskOutcome::Cancelled);
	EXPECT_FALSE(abandoned.isEnded());
	platform->Dispose();
	EXPECT_EQ(abandoned.outcome(), TaskOutcome::Cancelled);
}

TEST_F(ConfigurationTest, ACacheFileIsBareCipherText) {
	Start();
	Fetch({"A"});
	const JsonValue keys = JsonValue::Parse(Catalogue::Read("ConfigurationCache", ".json"));
	const Cipher cipher(FromBase64(keys["Key"].AsText()), FromBase64(keys["Iv"].AsText()), CipherPadding::Pkcs7);
	EXPECT_EQ(cipher.Decrypt(Files::ReadAllBytes(CacheFile("A"))),
		R"({"rawScope":{"coins":1,"name":"Pão"},"version":"1.4.0"})");
	Await(platform->configuration->CleanDiskCache());
	EXPECT_FALSE(Files::Exists(CacheFile("A")));
}

TEST_F(ConfigurationTest, ACopyOfAnotherGameVersionIsDeleted) {
	const struct {
		const char* file;
		const char* gameVersion;
		bool isUsed;
	} cases[] = {
		{R"({"rawScope": {"coins": 7}, "version": "1.4.0"})", "1.4.0", true},
		{R"({"rawScope": {"coins": 7}, "version": "1.4"})", "1.4.0", false},
		{R"({"rawScope": {"coins": 7}, "version": "1.4.0"})", "beta", false},
		{R"({"rawScope": {"coins": 7}, "version": "1.4.0-beta"})", "2.0.0", true},
		{R"({"coins": 7, "version": "1.0"})", "2.0.0", true},
	};
	for (const auto& [file, gameVersion, isUsed] : cases) {
		SCOPED_TRACE(file);
		device.appVersion = gameVersion;
		IConfiguration& configuration = Start();
		const auto cache = Configuration::CacheFolder::For("production", accountId());
		cache.CreateDirectoryIfNotExists();
		cache.WriteEncrypted("A", JsonValue::Parse(file));
		const Result<Scopes> result = Await(configuration.FetchScopes({"A"}, ConfigSource::DiskCache, {}));
		EXPECT_EQ(Files::Exists(CacheFile("A")), isUsed);
		if (isUsed)
			EXPECT_EQ(result.value().GetConfigScope("A")->Parse<Price>()->coins, 7);
		else
			EXPECT_THAT(Outcome(result), testing::StartsWith("[GameVersionDoesNotMatch:"));
	}
}

TEST_F(ConfigurationTest, NamesFromOutsideStayInsideTheCache) {
	for (const char* accountId : {"", "..", "/tmp", "a/b"}) {
		EXPECT_THAT(Configuration::CacheFolder::For("production", accountId).directory(),
			testing::EndsWith("/configuration-data/production/no-account"));
	}
	Serve("../C", "{}");
	Start();
	Fetch({"../C", "A"});
	EXPECT_FALSE(Files::Exists(CacheFile("../C")));
	EXPECT_TRUE(Files::Exists(CacheFile("A")));
}

TEST_F(ConfigurationTest, CallbackFetchesFillTheMemoryAlone) {
	std::optional<Result<>> initialized;
	IConfiguration& configuration = Start({[&](const Result<>& result) { initialized = result; }, "A", false, Never});
	EXPECT_EQ(configuration.Get(Price{9}).coins, 9);
	WaitFor([&] { return initialized.has_value(); });
	EXPECT_TRUE(initialized->IsSuccessful());
	EXPECT_EQ(configuration.Get(Price{9}).coins, 1);
	EXPECT_EQ(configuration.Get<std::int32_t>(9), 9);

	std::vector<Result<Price>> prices;
	for (const char* scope : {"B", "Lost"}) {
		const std::size_t before = prices.size();
		configuration.FetchFromRemote<Price>([&](const Result<Price>& price) { prices.push_back(price); }, scope);
		WaitFor([&] { return prices.size() > before; });
	}
	EXPECT_EQ(prices[0].value().coins, 2);
	EXPECT_FALSE(prices[1].IsSuccessful());
	WorkerPool::WaitUntilIdle(30);
	EXPECT_FALSE(Files::Exists(CacheFile("B")));
}

TEST(ConfigurationManagerSettings, AddressesBeginBehindTheFirstResourcesFolder) {
	Configuration::ConfigurationManagerSettings settings;
	settings.configsFolderPath = "Sdk/Resources/Old/Resources/Configs";
	EXPECT_EQ(settings.GetConfigsFolderPathFromResources("alpha"), "Old/Resources/Configs/alpha");
	settings.configsFolderPath = "Sdk/Configs";
	EXPECT_THROW(settings.resourcesFolderPath(), InvalidOperationException);
}

/*
 * Checks that BenchmarkManager marks what the player is looking at and regularly sends the
 * sampler's data as analytics events. The fake sampler writes down its calls, while the real
 * Analytics passes events to a fake module. Time comes from the test clock, and the manager acts
 * on it when the engine steps, so the clock is set before each step.
 */
#include "game/analytics/BenchmarkManager.h"

#include "game/analytics/Analytics.h"
#include "game/config/RemoteConfig.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/wallet/WalletCache.h"
#include "kit/CritterWorld.h"
#include "kit/TestClock.h"
#include "velmora/engine/Engine.h"
#include "velmora/platform/PlatformFakes.h"
#include "velmora/platform/sampler/INimbel.h"

#include <gtest/gtest.h>

namespace {

// Writes each call into one text, "+" for a started marker and "-" for a stopped one, so that
// their order can be compared at once.
struct FakeNimbel : INimbel {
	std::string calls;
	void Configure(const NimbelConfig&) override { calls += "configure "; }
	void StartMarker(const std::string& name) override { calls += "+" + name + " "; }
	void StopMarker(const std::string& name) override { calls += "-" + name + " "; }
	TextMap GetHalvexFormattedData() override { return {{"Shop", "60"}}; }
	TextMap GetHalvexFormattedMetadata(const NimbelSettingsOverride&) override { return {}; }
	void ClearData(bool) override {}
};

} // namespace

TEST(BenchmarkManager, NamesWhatThePlayerDoesAndReportsEverySixSeconds) {
	Engine engine;
	TestClock clock;
	clock.running = 10;
	RemoteConfig config(std::make_shared<DataRepositoryAsset>());
	CritterWorld world;
	FakeAnalytics module;
	FakeIdentification identification;
	const EquipmentBalanceManager balance(world.itemBalance);
	const auto scope = Make<Scope>();
	const auto wallet = Make<WalletCache>();
	const auto analytics = Make<Analytics>(module, balance, identification, world.roster, *wallet, world.characters,
		Lazy<IDungeonReader>(*scope), config.data()->dungeonsRepository);
	FakeNimbel nimbel;
	const auto benchmark = Make<BenchmarkManager>(config, *analytics, nimbel);

	benchmark->Initialize();
	benchmark->SetGameplayArea("woods");
	benchmark->SetMenuTab("Shop");
	benchmark->ReturnToGameplay();
	// Markers are set even while the sampler is not enabled, but Configure is not called. The
	// first stop comes before any marker was started.
	EXPECT_EQ(nimbel.calls, "- +woods -woods +Shop -Shop +woods ");

	config.SetScopes({{"PackageConfigs", JsonValue::Parse(R"({"NimbelConfig": {"Enabled": true}})")},
		{"FeatureFlags", JsonValue::Parse(R"({"NimbelEnabled": true})")}});
	benchmark->Initialize();
	// Counting starts at 10, so 15.9 is too early and 16.1 is late enough. Another six seconds
	// have passed by 22.2, which makes two events in four steps.
	for (const double now : {15.9, 16.1, 22.0, 22.2}) {
		clock.running = now;
		engine.Step(0.1);
	}
	EXPECT_EQ(module.events.size(), 2u);
	benchmark->Dispose();
	// Far more than six seconds later, a disposed manager must stay silent.
	clock.running = 100;
	engine.Step(0.1);
	engine.Step(0.1);
	EXPECT_EQ(module.events.size(), 2u);
}

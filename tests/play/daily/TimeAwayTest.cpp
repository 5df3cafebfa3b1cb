#include "game/afk/IAfkRewardsReader.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/quests/DailyQuestsService.h"
#include "game/save/storages/InventoryStorage.h"
#include "kit/Replaced.h"
#include "kit/TestClock.h"
#include "kit/TestDevice.h"
#include "kit/TestServer.h"
#include "play/QuietPlay.h"
#include "velmora/platform/core/PlatformSettings.h"

namespace {

class TimeAway : public QuietPlay {
protected:
	void SetUp() override {
		Start([](SaveBuilder& save) { save.Load<InventoryStorage>().equipments = {}; });
		coinsBefore = Amount(ItemType::SoftCurrency);
		StayAway(3);
	}

	void StayAway(double hours) {
		player.Pause();
		player.Resume(TimeSpan::FromHours(hours));
		player.WaitFor("AfkRewardsPopupView");
	}

	void SellARelic() {
		player.Tap("AfkEquipmentCell[0]");
		player.Tap("AfkRewardsPopupView/Sell");
	}

	int relicsWaiting() { return static_cast<int>(player.Get<IAfkRewardsReader>().GetEquipmentRewards().size()); }

	std::int64_t coinsBefore = 0;
};

// The same with a time server, whose clock the player cannot change.
class TrustedTimeAway : public QuietPlay {
protected:
	TrustedTimeAway() {
		server.AnswerBy("GET", "/", [this](const TestRequest&) {
			return TestAnswer{.status = isServerDown ? 503 : 200, .body = std::to_string(trueTime)};
		});
	}

	double credited() { return player.Get<DataPersistenceService>().Load<InventoryStorage>()->totalAfkSeconds; }
	void Pass(TimeSpan time) {
		player.clock().Pass(time.totalSeconds());
		trueTime += static_cast<std::int64_t>(time.totalSeconds());
	}
	void SetDeviceClock(TimeSpan ahead) {
		player.clock().now = player.clock().now + ahead;
		player.device().boot = player.device().boot + ahead;
	}

	static std::shared_ptr<PlatformSettings> SettingsOf(const std::string& address) {
		JsonValue sections;
		sections["Time"]["HttpAddress"] = address;
		return std::make_shared<PlatformSettings>(sections);
	}

	static constexpr double tolerance = 20; // the server's clock stands still while frames run
	std::atomic<std::int64_t> trueTime = player.clock().now.unixSeconds();
	std::atomic<bool> isServerDown = false;
	TestServer server;
	Replaced<PlatformSettings> settings{SettingsOf(server.url())};
};

} // namespace

TEST_F(TimeAway, SleepWithTheGameOpenCountsAndBringsTheNextDay) {
	player.Tap("AfkRewardsPopupView/Collect");
	ExpectRewardsToLand();
	const DateTime nextDay = player.Get<DailyQuestsService>().nextRefreshTime();
	player.Sleep(nextDay - player.clock().now - TimeSpan::FromHours(3));
	player.WaitFor("AfkRewardsPopupView");
	player.Tap("AfkRewardsPopupView/Collect");
	ExpectRewardsToLand();
	player.Sleep(TimeSpan::FromHours(3.5));
	player.WaitFor("AfkRewardsPopupView");
	EXPECT_NEAR(player.Get<DataPersistenceService>().Load<InventoryStorage>()->totalAfkSeconds, 3.5 * 3600, 1);
	player.WaitUntil(
		"the next day's chores", [&] { return player.Get<DailyQuestsService>().nextRefreshTime() > nextDay; });
}

TEST_F(TimeAway, AClockThatIsSetRightAgainStopsNoTimer) {
	player.Tap("AfkRewardsPopupView/Collect");
	ExpectRewardsToLand();
	const DateTime now = player.clock().now;
	player.clock().now = now.AddDays(4000);
	player.WaitUntil("the chores of that day",
		[&] { return player.Get<DailyQuestsService>().nextRefreshTime() > now.AddDays(3999); });
	player.clock().now = now;
	player.WaitForRestart();
	EXPECT_LE(player.Get<DailyQuestsService>().nextRefreshTime(), now.AddDays(2));

	// A clock that swings on does not end one run after another.
	for (const int days : {0, 3, 0}) {
		player.clock().now = now.AddDays(days);
		player.Wait(3);
	}
}

TEST_F(TrustedTimeAway, WaitsUntilAServerHasToldTheTime) {
	Start();
	player.Quit();
	Pass(TimeSpan::FromHours(3));
	SetDeviceClock(TimeSpan::FromHours(-1)); // as a restart of the device does, it moves the boot time
	isServerDown = true;
	player.Start();
	player.Wait(600, 1);
	EXPECT_EQ(credited(), 0);

	trueTime += 600;
	isServerDown = false;
	player.Pause();
	player.Resume();
	player.WaitFor("AfkRewardsPopupView");
	EXPECT_NEAR(credited(), 3 * 3600, tolerance);
}

TEST_F(TrustedTimeAway, SettingTheClockAheadPaysNothing) {
	Start();
	player.Pause();
	Pass(TimeSpan::FromHours(1));
	SetDeviceClock(TimeSpan::FromHours(4));
	player.Resume();
	player.WaitFor("AfkRewardsPopupView");
	EXPECT_NEAR(credited(), 3600, tolerance);
}

TEST_F(TimeAway, SoldRelicsBecomeCoinsAndTheRestIsCollected) {
	const int relics = relicsWaiting();
	const std::int64_t coins = player.Get<IAfkRewardsReader>().accumulatedSoftCurrency();
	player.Back();
	SellARelic();
	player.WaitUntilGone("AfkRewardsPopupView/Sell");
	SellARelic();
	EXPECT_TRUE(player.TextOf("SetCount").ends_with(Format("[{0}/30]", relics - 2)));
	player.Tap("AfkRewardsPopupView/Collect");
	ExpectRewardsToLand();
	EXPECT_FALSE(player.Sees("AfkRewardsPopupView"));
	EXPECT_EQ(player.Get<IEquipmentsReader>().totalStoredEquipments(), relics - 2);
	EXPECT_GT(Amount(ItemType::SoftCurrency), coinsBefore + coins);
}

TEST_F(TimeAway, APopupThatIsReplacedTakesBackItsSalesEvenWhileTheyFly) {
	const int relics = relicsWaiting();
	SellARelic();
	StayAway(0.5);
	ExpectRewardsToLand();
	EXPECT_EQ(Amount(ItemType::SoftCurrency), coinsBefore);
	EXPECT_GE(relicsWaiting(), relics);
	EXPECT_EQ(player.Count("AfkRewardsPopupView"), 1);
}

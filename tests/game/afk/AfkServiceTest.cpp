/*
 * Drives the idle-reward service through pauses, restarts and clock changes, then checks the
 * seconds credited and the coins and relics waiting. Leave and Reopen create the absences, whose
 * length adds up in totalAfkSeconds of the inventory save. The reward reader is then asked what
 * that time has earned. Tests change the first area's rates in place between absences, so the
 * order of these steps matters.
 */
#include "game/afk/AfkService.h"
#include "game/afk/IAfkRewardsReader.h"
#include "game/campaign/AreaData.h"
#include "game/campaign/AreaRepository.h"
#include "game/campaign/DifficultyManager.h"
#include "game/critters/CharacterInstance.h"
#include "game/data/Economy.h"
#include "game/equipment/EquipmentType.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/requests/IBrokerWriter.h"
#include "game/rewards/RewarderService.h"
#include "game/rules/RewardSource.h"
#include "game/save/DataPersistenceService.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "game/tutorials/TutorialService.h"
#include "game/wallet/ItemType.h"
#include "kit/GameServicesFixture.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/device/Preferences.h"

#include <gtest/gtest.h>

namespace {

constexpr double Hour = 3600;

class AfkServiceTest : public GameServicesFixture {
protected:
	// Absences during an unfinished tutorial earn nothing, so without this the tests below would
	// see no credit.
	AfkServiceTest() { Get<TutorialService>().SkipFtue(); }

	IAfkRewardsReader& waiting() { return Get<IAfkRewardsReader>(); }
	double credited() { return Saved<InventoryStorage>().totalAfkSeconds; }
	AreaData& area() { return *Get<AreaRepository>().areas.At(0); }
	// A negative number of seconds turns the clock back during the absence.
	void Leave(double seconds) {
		AppStateChangedEvent::Trigger(ApplicationState::Paused);
		clock.Pass(seconds);
		AppStateChangedEvent::Trigger(ApplicationState::Focused);
	}
};

} // namespace

TEST_F(AfkServiceTest, AbsencesAddUpEachToFourHours) {
	Leave(120);
	EXPECT_FALSE(waiting().hasAfkRewards().value());
	Leave(10 * Hour);
	EXPECT_TRUE(waiting().hasAfkRewards().value());
	// The ten hours count as four and these three in full: 120 + 14400 + 10800 = 25320 seconds.
	Reopen(3 * Hour);
	EXPECT_EQ(credited(), 7 * Hour + 120);
	const double expected = credited() / Hour * area().coinsPerHourAfk *
		Get<DifficultyManager>().GetCoinsMultiplier({});
	EXPECT_NEAR(waiting().accumulatedSoftCurrency(), expected, 3);
}

TEST_F(AfkServiceTest, OnlyTimeReallySpentAwayCountsAndOnlyOnce) {
	Pass(Hour);
	Get<DataPersistenceService>().ForceSave();
	Restart();
	// A clock turned back must credit zero, not a negative time. The next absence is ignored for
	// another reason, the unfinished tutorial.
	Leave(-Hour);
	Saved<TutorialStorage>().ftueCompleted = false;
	Leave(Hour);
	Saved<TutorialStorage>().ftueCompleted = true;
	Get<DataPersistenceService>().Save();
	EXPECT_EQ(credited(), 0);

	// Quitting from the background is no new departure.
	AppStateChangedEvent::Trigger(ApplicationState::Paused);
	clock.Pass(Hour);
	Reopen();
	Restart();
	EXPECT_EQ(credited(), Hour);
}

TEST_F(AfkServiceTest, TheSaveKnowsWhenItWasLastPlayed) {
	const auto setQuitTime = [](DateTime time) {
		Preferences::Current().SetText("afk_quit_time_in_ticks", ToText(time.ticks()));
	};
	AppStateChangedEvent::Trigger(ApplicationState::Paused);
	clock.Pass(2 * Hour);
	// Measured from this time the absence would last zero seconds, so the two credited hours show
	// that the time in the save wins.
	setQuitTime(clock.now);
	Restart();
	EXPECT_EQ(credited(), 2 * Hour);

	// Older versions kept the time on the device.
	Saved<InventoryStorage>().lastPlayed = {};
	Get<DataPersistenceService>().ForceSave();
	// With lastPlayed cleared the device's time is used, and its one hour joins the two already
	// credited.
	setQuitTime(clock.now.AddSeconds(-Hour));
	Restart();
	EXPECT_EQ(credited(), 3 * Hour);
}

TEST_F(AfkServiceTest, RelicsNeedMoreThanTheirIntervalAndStopAtThirty) {
	area().gearPerHourAfk = 2;
	Leave(Hour / 2);
	// At two an hour the interval is 1800 seconds, and exactly 1800 is not yet enough; one second
	// more is.
	EXPECT_EQ(waiting().GetEquipmentRewards().size(), 0u);
	Leave(1);
	EXPECT_EQ(waiting().GetEquipmentRewards().size(), 1u);
	area().gearPerHourAfk = -2;
	Leave(Hour);
	// A negative rate neither adds relics nor takes away the one waiting.
	EXPECT_EQ(waiting().GetEquipmentRewards().size(), 1u);
	area().gearPerHourAfk = 100;
	GiveRelic(EquipmentType::Weapon);
	Leave(Hour);
	// The relic already owned takes one of the thirty places.
	EXPECT_EQ(waiting().GetEquipmentRewards().size(), 29u);
	// A count from this rate would not fit a 32-bit integer, yet the limit has to hold.
	area().gearPerHourAfk = 1e12f;
	Leave(Hour); // and comes back
	EXPECT_EQ(waiting().GetEquipmentRewards().size(), 29u);
}

TEST_F(AfkServiceTest, ARelicMarkedForSaleIsPaidOnce) {
	area().gearPerHourAfk = 2;
	// 7201 seconds at one relic per 1800 give four; one is sold, so three reach the inventory.
	Leave(2 * Hour + 1);
	const auto sold = waiting().GetEquipmentRewards().at(1);
	const std::int64_t price = Get<Economy>().EquipmentSellPrice(sold->rank());
	// Taken before any payment, with the price counted once: two additions less one revert.
	const std::int64_t coins = Amount(ItemType::SoftCurrency) + waiting().accumulatedSoftCurrency() + price;
	// As the popup does: marked, closed, marked again, collected.
	Get<IBrokerWriter>().Add(ItemType::SoftCurrency, price, RewardSource::Afk);
	Get<AfkService>().RevertSoldEquipment(price);
	Get<IBrokerWriter>().Add(ItemType::SoftCurrency, price, RewardSource::Afk);
	Get<IRewarderService>().ApplyRewardPack(
		Get<AfkService>().GetAfkRewardPack({sold->uniqueId()}).get(), RewardSource::Afk);
	EXPECT_EQ(Amount(ItemType::SoftCurrency), coins);
	EXPECT_EQ(Saved<InventoryStorage>().equipments.size(), 3u);
	EXPECT_EQ(Disagreements(), "");
	Reopen();
	EXPECT_FALSE(waiting().hasAfkRewards().value());
}

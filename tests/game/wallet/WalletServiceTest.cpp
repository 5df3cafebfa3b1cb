/*
 * Checks how charms refill with time: one per interval up to a limit, also across pauses and
 * changes of the clock.
 */
#include "game/wallet/WalletService.h"

#include "game/data/Economy.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/requests/BackendBroker.h"
#include "kit/GameServicesFixture.h"

namespace {

constexpr ItemType Charm = ItemType::TamingCharm;

class WalletServiceTest : public GameServicesFixture {
protected:
	const double interval = Get<Economy>().GetFreeCurrencyRate(Charm);
	const std::int64_t limit = Get<Economy>().GetFreeCurrencyLimit(Charm);
};

} // namespace

TEST_F(WalletServiceTest, CharmsRefillOneByOneUpToTheirLimit) {
	Pass(interval / 2);
	SetAmount(Charm, limit - 2);
	// The half interval before the amount dropped does not count, and an interval that is exactly
	// over is not enough yet.
	Pass(interval);
	Pass(0);
	EXPECT_EQ(Amount(Charm), limit - 2) << "the interval must be more than over";
	Pass(0.1);
	EXPECT_EQ(Amount(Charm), limit - 1);
	Pass(interval);
	EXPECT_EQ(Amount(Charm), limit);
	Pass(5 * interval);
	EXPECT_EQ(Amount(Charm), limit);

	SetAmount(Charm, limit - 1);
	Pass(interval + 1);
	EXPECT_EQ(Amount(Charm), limit);
}

TEST_F(WalletServiceTest, WhatIsEarnedDuringAPauseComesOnReturn) {
	SetAmount(Charm, 0);
	AppStateChangedEvent::Trigger(ApplicationState::Paused);
	Pass(3.5 * interval);
	EXPECT_EQ(Amount(Charm), 0);
	AppStateChangedEvent::Trigger(ApplicationState::Focused);
	EXPECT_EQ(Amount(Charm), 3);
	// Half an interval was left over from the pause, and 0.5 + 0.6 makes 1.1, enough for the
	// fourth charm.
	Pass(0.6 * interval);
	EXPECT_EQ(Amount(Charm), 4);
}

TEST_F(WalletServiceTest, AClockSetBackDoesNotStopTheRefill) {
	SetAmount(Charm, 0);
	// Reopening a year earlier puts the moment at which the amount was set into the future.
	Reopen(-365 * 86400.0);
	Pass(interval + 1);
	EXPECT_EQ(Amount(Charm), 1);
}

TEST_F(WalletServiceTest, ARefillThatWasShownStaysInTheSaveWhenTheClockIsSetBack) {
	SetAmount(Charm, 0);
	Pass(interval + 1);
	clock.Pass(-interval);
	EXPECT_EQ(Get<BackendBroker>().Get(Charm), 1);
}

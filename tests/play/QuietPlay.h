#pragma once

#include "game/battle/simulation/GameplaySimulator.h"
#include "game/requests/IBrokerReader.h"
#include "game/wallet/ItemType.h"
#include "kit/CacheComparison.h"
#include "play/campaign/CampaignPlay.h"

#include <gtest/gtest.h>

// A play in which the battle stands still, so that only the player's taps change the wallet.
class QuietPlay : public testing::Test {
protected:
	void Start(const TestPlayer::Prepare& prepare = {}, PreparedSave save = PreparedSave::MiddleGame) {
		player.Start(save, prepare);
		DisableBattles(player);
		GameplaySimulator::SetSpeed(0);
		ExpectRewardsToLand();
	}

	PopupFactory& popups() { return player.Get<PopupFactory>(); }
	std::int64_t Amount(ItemType item) { return player.Get<IBrokerReader>().Get(item); }
	std::int64_t gems() { return Amount(ItemType::HardCurrency); }

	// Once all flights have ended, the screens show what the save holds: nothing was lost or paid twice.
	void ExpectRewardsToLand() {
		player.Wait(3.5, 0.1);
		EXPECT_EQ(CompareCachesWithSave(player.scope()), "");
	}

	TestPlayer player{TestPlayer::Closed()};
};

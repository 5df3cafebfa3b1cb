#include "game/newgame/OfflineNewGameClient.h"

#include "game/config/RemoteConfig.h"
#include "game/dex/CritterDexEntry.h"
#include "game/requests/BackendFixture.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerStorage.h"

namespace {

class OfflineNewGameClientTest : public BackendFixture {
protected:
	OfflineNewGameClientTest() {
		world.economyData.startingCoins = 50;
		world.economyData.startingGems = 20;
		client->Initialize({}).Forget();
		engine.Step(0);
	}

	RemoteConfig config{std::make_shared<DataRepositoryAsset>()};
	std::shared_ptr<OfflineNewGameClient> client = Make<OfflineNewGameClient>(
		*service, world.economyData, world.factory(), world.characters, *broker, config);
};

} // namespace

TEST_F(OfflineNewGameClientTest, AnUnknownStarterChangesNothing) {
	for (const int index : {-1, 2}) {
		EXPECT_EQ(client->SelectStartingCritter(index, {}).result().code, 400);
		EXPECT_EQ(log.lines.back(),
			"error: SelectStartingCritter: Invalid starting critter index: " + std::to_string(index) +
				", valid range: 0-1");
	}
	EXPECT_EQ(Saved<PlayerStorage>().chosenStartingCharacter, -1);
	EXPECT_EQ(Saved<InventoryStorage>().GetCurrencyAmount(ItemType::SoftCurrency), 0);
}

TEST_F(OfflineNewGameClientTest, SetsUpWalletRosterPartyAndDex) {
	config.featureFlags().fourthPartySlotUnlocked = true;
	Saved<InventoryStorage>().AddCurrency(ItemType::HardCurrency, 5);
	const GameIntroResponse answer = client->SelectStartingCritter(1, {}).result();
	ASSERT_TRUE(answer.success());
	EXPECT_EQ(answer.walletBalance.balance.At(ItemType::SoftCurrency), 50);
	EXPECT_EQ(answer.walletBalance.balance.At(ItemType::HardCurrency), 20);
	const auto& roster = Saved<RosterStorage>();
	const std::string id = answer.startingCritter->uniqueId();
	EXPECT_NE(roster.characters.At(id), answer.startingCritter);
	EXPECT_EQ(roster.partyMembers[0], id);
	EXPECT_EQ(roster.lockedPartySlots, 1);
	EXPECT_EQ(Saved<PlayerStorage>().chosenStartingCharacter, 1);
	EXPECT_TRUE(Saved<CritterDexStorage>().GetEntry("rat")->babyCaptured);
}

TEST_F(OfflineNewGameClientTest, GemsThatThePlayerHasAreKept) {
	Saved<InventoryStorage>().AddCurrency(ItemType::HardCurrency, 70);
	EXPECT_TRUE(client->SelectStartingCritter(0, {}).result().success());
	EXPECT_EQ(Saved<InventoryStorage>().GetCurrencyAmount(ItemType::HardCurrency), 70);
}

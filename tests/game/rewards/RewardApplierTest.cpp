#include "game/rewards/RewardApplier.h"

#include "game/dex/CritterDexEntry.h"
#include "game/requests/BackendFixture.h"
#include "game/rewards/RewardPack.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/InventoryStorage.h"

namespace {

class RewardApplierTest : public BackendFixture {
protected:
	RewardApplierTest() {
		world.economyData.initialRosterSlots = 3;
		world.economyData.itemSellValueByRank = {7, 8, 9};
		applier->StartAsync({}).Forget();
		engine.Step(0);
	}

	std::shared_ptr<Reward> Piece() {
		const auto reward = std::make_shared<Reward>(RewardType::Equipment, "AttackPercentage", 1);
		reward->AddMetadata(RewardMetadataKey::Rank, "2");
		reward->AddMetadata(RewardMetadataKey::Rarity, "Common");
		reward->AddMetadata(RewardMetadataKey::EquipmentSlot, "Weapon");
		reward->DraftMissingData(economy, nullptr, RewardSource::Dungeon);
		return reward;
	}
	std::shared_ptr<Reward> Critter(const char* species) {
		const auto reward = std::make_shared<Reward>(RewardType::Character, species, 1);
		reward->DraftMissingData(economy, &world.factory(), RewardSource::Dungeon);
		return reward;
	}
	void Apply(RewardPack::Rewards rewards, bool allowExceedingSetLimit = false) {
		applier->ApplyRewards(RewardPack(std::move(rewards)), RewardSource::Dungeon, allowExceedingSetLimit);
	}

	std::shared_ptr<RewardApplier> applier = Make<RewardApplier>(
		economy, world.factory(), world.characters, *service, *broker);
};

} // namespace

TEST_F(RewardApplierTest, SharesAllExperienceOverThePartyAtOnce) {
	const std::string id = AddCritter("rat");
	Saved<RosterStorage>().partyMembers[2] = id;
	Apply({std::make_shared<Reward>(ItemType::SoftCurrency, 100), nullptr, std::make_shared<Reward>(ItemType::Xp, 3),
		std::make_shared<Reward>(ItemType::Xp, 4)});
	EXPECT_EQ(Saved<InventoryStorage>().GetCurrencyAmount(ItemType::SoftCurrency), 100);
	EXPECT_EQ(Saved<RosterStorage>().characters.At(id)->xp(), 7);
	EXPECT_EQ(log.lines.back(), "breadcrumb: [Backend][Dungeon] Distributing xp: Default party");
}

TEST_F(RewardApplierTest, SellsWhatIsBeyondTheLimitOfASet) {
	for (int i = 0; i < 29; ++i) Apply({Piece()});
	Apply({Piece(), Piece()});
	EXPECT_EQ(Saved<InventoryStorage>().equipments.size(), 30u);
	EXPECT_EQ(Saved<InventoryStorage>().GetCurrencyAmount(ItemType::SoftCurrency), 9);
	Apply({Piece()}, true);
	EXPECT_EQ(Saved<InventoryStorage>().equipments.size(), 31u);
}

TEST_F(RewardApplierTest, CrittersEnterTheDexAndNeedRoom) {
	Apply({Critter("rat"), Critter("rat")});
	EXPECT_TRUE(Saved<CritterDexStorage>().GetEntry("rat")->babyCaptured);
	try {
		Apply({Critter("rat"), Critter("rat")});
		ADD_FAILURE();
	} catch (const OverflowException& error) {
		EXPECT_EQ(error.message(), "CaptureCritter: Not enough roster space: 3/3");
	}
	EXPECT_EQ(Saved<RosterStorage>().characters.size(), 3u);
}

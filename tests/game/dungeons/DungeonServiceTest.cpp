#include "game/dungeons/DungeonService.h"
#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/dungeons/DungeonConfig.h"
#include "game/dungeons/DungeonProgress.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/dungeons/IDungeonClient.h"
#include "game/dungeons/IDungeonReader.h"
#include "game/dungeons/WaveRewardDrafter.h"
#include "game/requests/BaseResponse.h"
#include "game/rewards/Reward.h"
#include "game/rewards/RewardDraftSpecs.h"
#include "game/roster/IPartyProvider.h"
#include "game/save/storages/DungeonStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "game/wallet/ItemType.h"
#include "kit/GameServicesFixture.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/time/TimeSpan.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace {

constexpr const char* Wardrobe = "iron_wardrobe";
constexpr ItemType Ticket = ItemType::DungeonTicket2;

class DungeonServiceTest : public GameServicesFixture {
protected:
	DungeonServiceTest() {
		Saved<PlayerStorage>()
			.highestAchievedStage = Get<DungeonsRepository>().dungeonConfigMap.At(Wardrobe)->unlockAreaIndex;
		SetAmount(Ticket, 500);
		Reopen();
	}

	DungeonService& service() { return Get<DungeonService>(); }
	const DungeonProgress& progress() { return *Get<IDungeonReader>().GetDungeonProgress(Wardrobe); }
	std::vector<std::string> party() { return {"", Leader()->uniqueId()}; }
	void Enter(std::int32_t level) {
		service().PrepareDungeon(Wardrobe, 0, level, party(), DungeonEntryMode::GameMode, {}).result();
	}
	void Clear(std::int32_t level, double seconds = 60) {
		Enter(level);
		Get<IGameplayEventTrigger>().SetBattleTimer(TimeSpan::FromSeconds(seconds));
		EXPECT_TRUE(service().ClaimDungeonVictory());
	}
};

} // namespace

TEST_F(DungeonServiceTest, TheFirstVictoryIsFreeAlsoWithoutAKey) {
	SetAmount(Ticket, 0);
	Reopen();
	Clear(0);
	EXPECT_EQ(Disagreements(), "");
	ExpectRestart("PrepareDungeon", [&] { Enter(1); });
}

TEST_F(DungeonServiceTest, OnlyAVictoryCostsATicketAndOpensTheNextLevel) {
	Saved<TutorialStorage>().freeDungeonPlayed = true;
	Reopen();
	EXPECT_FALSE(Get<IDungeonReader>().GetDungeonProgress("frost_larder"));
	Enter(0);
	EXPECT_EQ(service().GetParty(), (IPartyProvider::Party{nullptr, Leader()}));
	service().OnDungeonDefeat();
	EXPECT_EQ(Amount(Ticket), 500);

	Clear(0, 50);
	EXPECT_LT(Amount(Ticket), 500);
	Clear(1);
	Clear(0, 40);
	Clear(0, 45);
	EXPECT_EQ(progress().currentLevel, 2);
	EXPECT_EQ(progress().GetCompletionTime(0, 0), TimeSpan::FromSeconds(40));
	EXPECT_EQ(progress().levelAttemptsByDifficulty.At(0).At(0), 4);
	EXPECT_EQ(Disagreements(), "");
	ExpectRestart("Dungeon rewards mismatch", [&] { service().ClaimDungeonVictory(); });
}

TEST_F(DungeonServiceTest, TheLastLevelStaysCurrent) {
	const auto levels = static_cast<std::int32_t>(Get<DungeonsRepository>().DifficultyOf({Wardrobe}).levels.size());
	for (std::int32_t level = 0; level < levels; ++level) Clear(level);
	EXPECT_EQ(progress().currentLevel, levels - 1);
	EXPECT_EQ(Disagreements(), "");
	ExpectRestart("PrepareDungeon", [&] { Enter(levels); });
}

TEST_F(DungeonServiceTest, SweepsTurnRelicsOfAFullSetIntoCoinsOnBothSides) {
	ExpectRestart("SweepDungeon", [&] { service().SweepDungeon(Wardrobe, party(), {}).Forget(); });
	Clear(0);
	std::size_t drawn = 0;
	for (int sweep = 0; sweep < 300; ++sweep) {
		drawn += std::ranges::count(
			service().SweepDungeon(Wardrobe, party(), {}).result()->list(), RewardType::Equipment, &Reward::rewardType);
	}
	EXPECT_LT(Saved<InventoryStorage>().equipments.size(), drawn);
	EXPECT_EQ(progress().currentLevel, 1);
}

TEST_F(DungeonServiceTest, RefusedRequestsChangeNothing) {
	Clear(0);
	const std::string before = ToJson(Saved<DungeonStorage>()) + ToJson(Saved<InventoryStorage>());
	IDungeonClient& client = Get<IDungeonClient>();
	EXPECT_EQ(client.StartDungeon({Wardrobe}, {"stranger"}, {}).result().code, AnswerCode::Refused);
	EXPECT_EQ(client.ClaimDungeonVictory({Wardrobe}, {}, {}).result().code, AnswerCode::Refused);
	EXPECT_EQ(client.SweepLastDungeon(Wardrobe, {"", " "}, {}).result().code, AnswerCode::Refused);
	EXPECT_EQ(client.SweepLastDungeon("frost_larder", party(), {}).result().code, AnswerCode::Refused);
	EXPECT_EQ(ToJson(Saved<DungeonStorage>()) + ToJson(Saved<InventoryStorage>()), before);
}

TEST_F(DungeonServiceTest, AWavePackListsExperienceThenRelicsThenItemsByType) {
	DungeonDifficultyData difficulty = Get<DungeonsRepository>().DifficultyOf({Wardrobe});
	difficulty.levels[0].xpMultiplier = difficulty.levels[0].coinsMultiplier = 1;
	const RewardSpec charm{1000, RewardType::Item, ItemType::TamingCharm, 2};
	const RewardSpec never{0, RewardType::Item, ItemType::HardCurrency, 1};
	difficulty.waves = {{}, {5, 7, {}, {charm, never, {1000, RewardType::Equipment}, charm}}};
	const auto packs = Get<WaveRewardDrafter>().DraftRewardPacks(difficulty, 0);
	ASSERT_EQ(packs.size(), 2u);
	EXPECT_TRUE(packs[0]->list().empty());
	std::string contents;
	for (const auto& reward : packs[1]->list()) {
		contents += reward->rewardType == RewardType::Item ? Format("{0}*{1} ", reward->rewardId, reward->rewardAmount)
														   : "relic ";
	}
	EXPECT_EQ(contents, "Xp*5 relic SoftCurrency*7 TamingCharm*4 ");
}

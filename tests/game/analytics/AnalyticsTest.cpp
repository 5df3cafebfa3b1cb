/*
 * Checks which events Analytics and AnalyticsService send and with which parameters. Storages,
 * caches and a critter world feed the real Analytics, whose events end up in the fake module,
 * where the tests read them back. Most checks look only at the latest event, so each call is
 * followed by its own expectations. The last test runs the service several times over the same
 * caches to see what is sent again.
 */
#include "game/analytics/Analytics.h"

#include "game/analytics/AnalyticsService.h"
#include "game/battle/DefaultBattle.h"
#include "game/campaign/gameplay/GameplayCache.h"
#include "game/config/RemoteConfig.h"
#include "game/critters/CharacterInstance.h"
#include "game/dungeons/DungeonCache.h"
#include "game/dungeons/DungeonsRepository.h"
#include "game/player/PlayerCache.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/tutorials/TutorialCache.h"
#include "game/wallet/WalletCache.h"
#include "kit/CritterWorld.h"
#include "kit/GameLog.h"
#include "kit/RecordingLog.h"
#include "kit/TestFolder.h"
#include "velmora/engine/Engine.h"
#include "velmora/platform/PlatformFakes.h"

#include <gtest/gtest.h>

namespace {

class AnalyticsTest : public testing::Test {
protected:
	AnalyticsTest() {
		// Registered after analytics was built, which works because it holds a Lazy reader that
		// looks in the scope later.
		scope->Instance<IDungeonReader>(dungeon);
		player->highestAchievedStage = {0, 2, 4};
		player->progressInLatestArea = 35;
		player->trialNumber = 6;
		analytics->Setup(roster, player, inventory);
		dungeons.Prepare();
	}

	// Needs at least one event, since back() on an empty list is undefined.
	const IAnalytics::Parameters& Last() const { return module.events.back().parameters; }
	// A missing key reads as "none", so expecting "none" means that the parameter was left out or
	// has that very text.
	std::string Value(const char* key) const { return Last().ValueOr(key, "none"); }

	TestFolder folder;
	Engine engine;
	GameLog log;
	RecordingLog console;
	CritterWorld world;
	RemoteConfig config{std::make_shared<DataRepositoryAsset>()};
	FakeAnalytics module;
	FakeIdentification identification;
	CharacterItemBalanceRepository balanceData;
	EquipmentBalanceManager balance{balanceData};
	std::shared_ptr<DungeonCache> dungeon = Make<DungeonCache>();
	std::shared_ptr<WalletCache> wallet = Make<WalletCache>();
	std::shared_ptr<Scope> scope = Make<Scope>();
	std::shared_ptr<RosterStorage> roster = std::make_shared<RosterStorage>();
	std::shared_ptr<PlayerStorage> player = std::make_shared<PlayerStorage>();
	std::shared_ptr<InventoryStorage> inventory = std::make_shared<InventoryStorage>();
	// The player's highest stage is area 2, level 4: just enough for the spores, one level short
	// for the mines.
	DungeonsRepository dungeons = FromJson<DungeonsRepository>(R"({"DungeonConfigs": [
		{"Id": "spores", "UnlockAreaIndex": {"Area": 2, "Level": 4},
			"Difficulties": [{"Levels": [{"EntryCost": 1}, {"EntryCost": 3}]}]},
		{"Id": "mines", "UnlockAreaIndex": {"Area": 2, "Level": 5}}]})");
	// Stays below the members it is built from, because members are initialized in the order of
	// their declaration.
	std::shared_ptr<Analytics> analytics = Make<Analytics>(module, balance, identification, world.roster, *wallet,
		world.characters, Lazy<IDungeonReader>(*scope), dungeons);
};

} // namespace

TEST_F(AnalyticsTest, MatchesTellStageProgressAndParty) {
	world.roster.party = {world.Live("rat"), nullptr, world.Live("chicken")};
	DefaultBattle battle;
	battle.stage = {0, 2, 4};
	// A stage that is both is reported as Boss.
	battle.stage.bossStage = battle.stage.captureStage = true;
	analytics->SendMatchStart(battle);
	EXPECT_EQ(module.events.back().id, "MatchStart");
	// Indexes start at zero and are reported from one, so {0, 2, 4} becomes 01, 03, 05.
	EXPECT_EQ(Value("levelNumber"), "010305");
	EXPECT_EQ(Value("levelId"), "1-3-5");
	EXPECT_EQ(Value("levelProgress"), "0.35");
	EXPECT_EQ(Value("waveType"), "Boss");
	EXPECT_EQ(Value("farming"), "False");
	EXPECT_EQ(Value("unlockedPartySlots"), "3");
	EXPECT_EQ(Value("critter1Id"), "rat");
	EXPECT_EQ(Value("critter1Equipment"), "{}");
	EXPECT_TRUE(Value("critter1Skills").starts_with(R"({"skill1":")")) << Value("critter1Skills");
	// The gap in the party keeps its number, so the chicken stays third.
	EXPECT_EQ(Value("critter2Id"), "none");
	EXPECT_EQ(Value("critter3Id"), "chicken");

	// Below the highest stage {0, 2, 4}, so this is farming, and the trial number is 1 instead of
	// the player's 6.
	battle.stage = {0, 1, 0};
	analytics->SendMatchEnd(false, battle);
	EXPECT_EQ(Value("farming"), "True");
	EXPECT_EQ(Value("trialNumber"), "1");
	EXPECT_EQ(Value("result"), "Lost");
}

TEST_F(AnalyticsTest, CurrencyVariations) {
	wallet->AddCurrency(ItemType::SoftCurrency, 500);
	// A change of zero sends nothing.
	analytics->SendNegativeCurrencyVariation(ItemType::SoftCurrency, 0, ConsumeSource::CacheSetup, nullptr);
	EXPECT_TRUE(module.events.empty());
	const Analytics::Parameters own{{"reason", "mine"}};
	// The sign only decides the type, and the delta is sent as 40. The balance is the wallet's
	// current one, 500 and not 460, so the wallet has to be changed before this call.
	analytics->SendNegativeCurrencyVariation(ItemType::SoftCurrency, -40, ConsumeSource::CacheSetup, &own);
	EXPECT_EQ(
		Value("type") + " " + Value("delta") + " " + Value("balanceAfter") + " " + Value("reason"), "sink 40 500 mine");
}

TEST_F(AnalyticsTest, DungeonsCountAttempts) {
	dungeon->UnlockDungeon("spores", true);
	dungeon->SetSelectedDungeon("spores", 1, 2, {}, {});
	analytics->DungeonEnd(world.roster, Analytics::DungeonResult::Defeat);
	// With no start counted, the event still reports one attempt.
	EXPECT_EQ(Value("levelAttempts"), "1");
	// A defeat carries no rewards at all, whereas a victory without any sends an empty list.
	EXPECT_EQ(Value("rewards"), "none");
	dungeon->StartDungeon(DungeonEntryMode::GameMode);
	dungeon->StartDungeon(DungeonEntryMode::PlayAgain);
	analytics->DungeonEnd(world.roster, Analytics::DungeonResult::Victory);
	EXPECT_EQ(Value("levelAttempts"), "2");
	EXPECT_EQ(Value("rewards"), "[]");
}

TEST_F(AnalyticsTest, DungeonsOnOffer) {
	analytics->EnterDungeonSelection();
	EXPECT_EQ(Value("spores") + " " + Value("mines"), "unlocked locked");
	analytics->DungeonSelected("spores", ItemType::DungeonTicket1);
	// The fees are keyed by level, counted from one.
	EXPECT_EQ(Value("entryFees"), R"({"1":1,"2":3})");
	// Its data is incomplete.
	analytics->DungeonSelected("mines", ItemType::DungeonTicket1);
	// One event for the selection and one for the spores; the mines have no difficulties and add
	// none.
	EXPECT_EQ(module.events.size(), 2u);
}

TEST_F(AnalyticsTest, WhatGoesWrongNeverReachesTheCaller) {
	// Without storages the match start cannot be built, and no species is called unicorn. Each
	// failure leaves a line in the log instead of an exception.
	analytics->Setup(nullptr, nullptr, nullptr);
	analytics->SendMatchStart({});
	CharacterInstance lost;
	lost.SetInformationId("unicorn");
	analytics->SendPositiveRosterVariation(lost, true, RewardSource::Dungeon);
	EXPECT_TRUE(module.events.empty());
	EXPECT_EQ(log.lines.size(), 2u);
}

TEST_F(AnalyticsTest, EarlyRetentionEventsComeOnce) {
	GameplayCache gameplay;
	TutorialCache tutorials;
	const auto cache = Make<PlayerCache>();
	cache->SetHighestAchievedStage({0, 1, 6});
	ServiceContext context(*analytics, config);
	// Each run has a new service but shares the caches, as if the game were started again. The
	// events are cleared first, so the text holds one run only.
	const auto play = [&](BattleType defeat) {
		module.events.clear();
		const auto service = Make<AnalyticsService>(context, *cache, gameplay, tutorials);
		service->Initialize();
		tutorials.CompleteTutorial("Boss5DefeatAndBreed");
		gameplay.TriggerDefeat(defeat);
		// The second defeat checks that one session does not report it twice.
		gameplay.TriggerDefeat(defeat);
		service->Dispose();
		std::string events;
		for (const auto& event : module.events) events += event.id + " ";
		return events;
	};
	// The tutorial is completed only after Initialize here, so the second run is the first session
	// that begins with it done. Unlike levelId, the stage in the event's name counts from zero.
	EXPECT_EQ(play(BattleType::None), "AchievedStage_0-1-6 ");
	EXPECT_EQ(play(BattleType::Boss), "AchievedStage_0-1-6 FirstSessionAfterFtue DefeatedAfterFtue ");
	EXPECT_EQ(play(BattleType::Boss), "AchievedStage_0-1-6 ");
}

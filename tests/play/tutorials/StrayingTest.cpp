#include "base/random/Random.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/config/RemoteConfig.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/FeatureFlags.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/equipment/EquipmentService.h"
#include "game/features/IUIStateReader.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/rewards/RewardApplier.h"
#include "game/rewards/RewardPackBuilder.h"
#include "game/rewards/RewarderService.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/rules/MenuTabType.h"
#include "game/save/InventoryStorage.h"
#include "game/save/TutorialStorage.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/tutorials/TutorialService.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/ui/popups/IPopup.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "kit/Monkey.h"
#include "kit/Pupil.h"
#include "kit/SaveBuilder.h"
#include "play/tutorials/Flows.h"

#include <gtest/gtest.h>

namespace {

constexpr AreaIndex AfterBoss13{0, 1, 6};

void WithoutRelics(SaveBuilder& save) {
	save.ReachStage(AfterBoss13);
	save.Load<InventoryStorage>().equipments.Clear();
}

// As from a boss's chest. Gives its id.
std::string GiveRelic(TestPlayer& player, EquipmentType slot) {
	const auto relic = DrawRelic(
		player.Get<EquipmentFactory>(), [slot](const auto& each) { return each.equipmentType() == slot; });
	const auto pack = RewardPackBuilder().WithEquipment(*relic).BuildPack();
	player.Get<RewardApplier>().ApplyRewards(*pack, RewardSource::BattleBossReward);
	player.Get<RewarderService>().ApplyRewardPack(pack.get(), RewardSource::BattleBossReward);
	return relic->uniqueId();
}

bool IsOpen(TestPlayer& player, MenuTabType tab) {
	return player.Get<IUIStateReader>().GetAvailabilityBinder(tab).value();
}

// A lesson that still holds the queue would keep all later ones from starting.
bool IsQueueIdle(TestPlayer& player) {
	TutorialService& tutorials = player.Get<TutorialService>();
	return tutorials.TryStartTutorial("Probe", [&tutorials] { tutorials.MoveTutorialQueue("Probe"); }, false);
}

void RunDungeonAgain(Pupil& pupil) {
	TestPlayer& player = pupil.player;
	pupil.PlayUntil("the dungeon list", [&] { return !player.Sees("DungeonDefeatPopupView"); }, 20);
	player.Wait(1);
	if (!player.SeesText("Quick win")) player.TapText("Enter");
	player.TapText("Battle");
}

} // namespace

TEST(Straying, TheBackKeyAndTapsBesideTheHandChangeNothing) {
	Pupil pupil("stray");
	pupil.Begin(2);
	pupil.PlayUntil("the wild critter",
		[&] { return pupil.player.Get<IGameplayReader>().onBattleStartBinder().value() == BattleType::Capture; });
	EXPECT_EQ(SharedLessons::Enemies().at(0)->characterHandler()->maxHp().value(), 280);
	pupil.beforeStep = [&] {
		const auto top = pupil.player.Get<PopupFactory>().popupStack()->topPopup();
		if (!pupil.player.Sees("InteractionPromptPopupView")) return false;
		pupil.player.Back();
		pupil.player.TapAt({5, 1000});
		EXPECT_FALSE(top->closed());
		return false;
	};
	pupil.Finish("BreedCharacterEquip");
	EXPECT_TRUE(pupil.player.Get<ITutorialReader>().freeBreeded());
}

TEST(Straying, ALessonWhoseRelicWasSoldBeforeItsTurnWaitsForTheNextOne) {
	for (const auto& [key, slot] :
		{std::pair("EquipGear", EquipmentType::Weapon), std::pair("UpgradeGear", EquipmentType::HeadWear)}) {
		SCOPED_TRACE(key);
		Pupil pupil("sold");
		TestPlayer& player = pupil.player;
		pupil.BeginAt(key, WithoutRelics);
		player.Get<TutorialService>().TryStartTutorial("Another", [] {}, false);
		player.Get<EquipmentService>().Sell(GiveRelic(player, slot));
		player.Get<TutorialService>().MoveTutorialQueue("Another");
		player.Wait(1);
		EXPECT_TRUE(pupil.IsFree());
		EXPECT_TRUE(IsQueueIdle(player));
		EXPECT_TRUE(IsOpen(player, MenuTabType::Roster));

		GiveRelic(player, slot);
		pupil.PlayUntil("the relic to be worn", [&] { return SomebodyWears(pupil, slot); }, 60);
		EXPECT_TRUE(pupil.HasFinished(key));
	}
}

TEST(Straying, TheLessonAboutHatsStartsWithNoOtherRelicAndWaitsForALostHatOnlySoLong) {
	Pupil pupil("hat");
	TestPlayer& player = pupil.player;
	pupil.BeginAt("UpgradeGear", WithoutRelics);
	GiveRelic(player, EquipmentType::Weapon);
	player.Wait(1);
	EXPECT_TRUE(pupil.IsFree());

	const std::string hat = GiveRelic(player, EquipmentType::HeadWear);
	player.WaitFor("DialoguePopupView");
	player.Get<EquipmentService>().Sell(hat);
	pupil.lessonsMayBeGivenUp = true;
	pupil.Finish("UpgradeGear", 30);
	pupil.PlayUntilFree();
	EXPECT_TRUE(IsQueueIdle(player));
}

TEST(Straying, AHandThatAnotherPopupHasClosedComesBack) {
	Pupil pupil("closed");
	pupil.BeginAt("XpConsumable", [](SaveBuilder& save) {
		save.ReachStage(AfterBoss13);
		save.SetAmount(ItemType::SoftCurrency, 100'000'000);
	});
	pupil.PlayUntil("the hand", [&] { return pupil.player.Sees("InteractionPromptPopupView"); }, 20);
	pupil.player.Get<PopupFactory>().CreateDexPopup(false, false, "", false, false, false);
	pupil.Finish("XpConsumable", 60);
	pupil.player.WaitForText("Amazing!");
	pupil.player.Wait(1);
	EXPECT_FALSE(pupil.player.Sees("DialoguePopupView")) << "Willow would hide the text";
}

TEST(Straying, WillowDoesNotPraiseATreatThatWasTooDear) {
	Pupil pupil("poor");
	pupil.BeginAt("XpConsumable", [](SaveBuilder& save) {
		save.ReachStage(AfterBoss13);
		save.SetAmount(ItemType::SoftCurrency, 0);
	});
	pupil.onGlance = [&] { ASSERT_FALSE(pupil.player.SeesText("has grown")); };
	pupil.Finish("XpConsumable", 60);
	pupil.PlayUntil("the end of the lesson", [&] { return pupil.IsFree() && IsQueueIdle(pupil.player); }, 60);
}

TEST(Straying, AfterALostDungeonTheTabIsOpenAndAWinEndsTheLesson) {
	Pupil pupil("lost-dungeon");
	TestPlayer& player = pupil.player;
	pupil.BeginAt("DungeonIntro", [](SaveBuilder& save) {
		save.Load<TutorialStorage>().freeDungeonPlayed = false;
		save.ReachStage({0, 1, 2});
		save.AddCritter("elephant", 20, 3);
	});
	pupil.PlayUntil("the defeat", [&] {
		if (player.Sees("DungeonModeView")) SharedLessons::ForceDefeat();
		return player.Sees("DungeonDefeatPopupView");
	});
	EXPECT_FALSE(pupil.HasFinished("DungeonIntro"));
	EXPECT_TRUE(IsOpen(player, MenuTabType::Dungeon));
	EXPECT_TRUE(IsQueueIdle(player));

	RunDungeonAgain(pupil);
	pupil.Finish("DungeonIntro");
	EXPECT_TRUE(player.Get<IUIStateReader>().dungeonLeaveEnabled().value());
	player.WaitForText("What a haul");
}

TEST(Straying, ARankUpThatTheGiftDoesNotCoverEndsAtTheCrittersOwnCard) {
	Pupil pupil("epic");
	TestPlayer& player = pupil.player;
	std::string epic;
	pupil.BeginAt("CharacterRankUp", [&](SaveBuilder& save) {
		for (const ItemType badge : {ItemType::RankUpConsumable4, ItemType::RankUpConsumable5})
			save.SetAmount(badge, 0);
		epic = save.AddCritter("elephant", 255).uniqueId();
	});
	EXPECT_TRUE(pupil.IsFree()) << "only training it starts the lesson";
	player.Get<RosterService>().NotifyUpgradedCharacter(player.Get<IRosterReader>().GetCharacterHandler(epic));
	pupil.lessonsMayBeGivenUp = true;
	pupil.Finish("CharacterRankUp", 6);
	EXPECT_EQ(pupil.steps, 4) << "Willow, the tab, the stars and the card";
	pupil.PlayUntilFree();
}

TEST(Straying, TheQuestionForARatingHasItsTurnBetweenTwoLessons) {
	Pupil pupil("rate-us");
	TestPlayer& player = pupil.player;
	pupil.BeginAt("ReachedArea2", [](SaveBuilder& save) {
		save.Get<RemoteConfig>().featureFlags().rateUsEnabled = true;
		save.Load<TutorialStorage>().tutorials.Set("UpgradeGear", 0);
		save.Load<InventoryStorage>().equipments.Clear();
	});
	GiveRelic(player, EquipmentType::HeadWear);
	player.Tap("DialoguePopupView/Continue");
	player.Wait(2);
	EXPECT_TRUE(player.CanTap("RateUsPopupView/Star4"));
	EXPECT_FALSE(pupil.HasFinished("ReachedArea2"));
	pupil.Finish("UpgradeGear", 60);
	EXPECT_TRUE(pupil.HasFinished("ReachedArea2"));
}

TEST(StrayingLong, LosingEveryFirstTryCostsNoLesson) {
	Pupil pupil("losing");
	pupil.losesFirstTries = true;
	pupil.Begin();
	pupil.PlayUntil("the lost dungeon", [&] { return pupil.player.Sees("DungeonDefeatPopupView"); }, 3600);
	RunDungeonAgain(pupil);
	FinishNewFlow(pupil);
}

TEST(StrayingLong, NorDoesItInTheClassicFlow) {
	Pupil pupil("losing");
	pupil.losesFirstTries = true;
	pupil.Begin(1, PrepareClassicFlow);
	FinishClassicFlow(pupil);
}

class WanderingLong : public testing::TestWithParam<int> {};

// Before some steps, and now and then between lessons, the monkey takes over: other tabs, the back key, selling,
// offering up, restarts. It may spoil a lesson, but not the game. Every fourth play has the classic flow.
TEST_P(WanderingLong, WhateverThePlayerDoesInBetweenTheGameOpensUp) {
	constexpr int HonestGlances = 1500; // after which the enemies give way, whatever has become of the party
	const bool isClassic = GetParam() % 4 == 3;
	Pupil pupil("wandering");
	TestPlayer& player = pupil.player;
	pupil.lessonsMayBeGivenUp = true;
	if (isClassic) player.ShipFeatureFlags(R"({"ImprovedCollectionFtue": false})");
	pupil.Begin(1 + GetParam() % 3, isClassic ? PrepareClassicFlow : TestPlayer::Prepare());
	Monkey monkey(player, static_cast<std::uint64_t>(GetParam()));
	RandomGenerator random(static_cast<std::uint64_t>(GetParam()));
	int glances = 0;
	const auto strayOnceIn = [&](int times) {
		if (glances > 2 * HonestGlances || random.Range(0, times) != 0) return false;
		monkey.Act(random.Range(1, 25));
		player.ResizeWindow(1080, 1920);
		return true;
	};
	pupil.beforeStep = [&] { return strayOnceIn(4); };
	pupil.onGlance = [&] {
		if (++glances > HonestGlances) WeakenEnemies();
		if (strayOnceIn(60) || !pupil.IsFree()) return;
		// The monkey may have travelled back.
		pupil.TryTap("Resume");
	};
	pupil.PlayUntil(
		"the third area", [&] { return player.Get<IPlayerCacheReader>().highestAchievedStage().area >= 2; }, 3600);

	pupil.beforeStep = nullptr;
	pupil.onGlance = nullptr;
	pupil.PlayUntil("the end of all lessons", [&] { return pupil.IsFree() && IsQueueIdle(player); }, 120);
	using enum MenuTabType;
	for (const MenuTabType tab : {Shop, Dex, Breed, Roster}) EXPECT_TRUE(IsOpen(player, tab)) << NameOf(tab);
	EXPECT_TRUE(player.Get<IUIStateReader>().crittersRemovalEnabled().value());
	// The classic flow has no dungeons, and opens the map with a defeat.
	EXPECT_TRUE(isClassic || (IsOpen(player, Dungeon) && IsOpen(player, Map)));
}

INSTANTIATE_TEST_SUITE_P(, WanderingLong, testing::Range(0, 16));

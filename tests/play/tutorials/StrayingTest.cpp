#include "game/battle/DefaultBattle.h"
#include "game/campaign/StageProgress.h"
#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/config/RemoteConfig.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/CharacterRepository.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/data/FeatureFlags.h"
#include "game/dex/CritterDexEntry.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentService.h"
#include "game/equipment/EquipmentSet.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/features/IUIStateReader.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/rewards/RewardApplier.h"
#include "game/rewards/RewardPackBuilder.h"
#include "game/rewards/RewarderService.h"
#include "game/roster/IRosterReader.h"
#include "game/roster/RosterService.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/MenuTabType.h"
#include "game/save/storages/CritterDexStorage.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "game/save/storages/TutorialStorage.h"
#include "game/shell/GameModeFactory.h"
#include "game/skills/screens/buttons/CharacterSkillButtonGridViewController.h"
#include "game/skills/screens/tab/CharacterSkillsView.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/tutorials/TutorialService.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/ui/popups/IPopup.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "game/wallet/IWalletReader.h"
#include "kit/Monkey.h"
#include "kit/SaveBuilder.h"
#include "kit/ScreenQuery.h"
#include "kit/TutorialBot.h"
#include "play/training/CritterPicking.h"
#include "play/tutorials/Flows.h"
#include "velmora/base/random/Random.h"

#include <gtest/gtest.h>

namespace {

constexpr AreaIndex AfterBoss13{0, 1, 6};

void WithoutRelics(SaveBuilder& save) {
	save.ReachStage(AfterBoss13);
	save.Load<InventoryStorage>().equipments.Clear();
}

void MakeBoss11Ready(SaveBuilder& save) {
	save.ReachStage({0, 1, 3});
	save.Load<PlayerStorage>().progressInLatestArea = StageProgress::Full;
	save.Load<CritterDexStorage>().entries = {};
}

// As from a boss's chest. Gives its id.
std::string GiveRelic(
	TestPlayer& player, EquipmentType slot, std::optional<EquipmentSet::SetEffect> set = std::nullopt) {
	const auto relic = DrawRelic(player.Get<EquipmentFactory>(),
		[&](const auto& each) { return each.equipmentType() == slot && each.set() == set.value_or(each.set()); });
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

void PlayUntilIdle(TutorialBot& bot, double limit = 60) {
	bot.PlayUntil("the end of all lessons", [&] { return bot.IsFree() && IsQueueIdle(bot.player); }, limit);
}

// The hand points at any uncommon friend and any common one, so each such pair must be able to breed.
void BeginAtBreeding(TutorialBot& bot) {
	bot.BeginAt("Breed", [](SaveBuilder& save) {
		save.Load<TutorialStorage>().freeBreeded = false;
		save.ReachStage({0, 0, 3});
		save.SetAmount(ItemType::TamingCharm, 0); // a wild friend would be taken for a parent, whatever its gender
		AddReserve(save, "mum", "fox");
		AddReserve(save, "dad", "pig");
		for (const auto& [id, critter] : save.Load<RosterStorage>().characters) {
			const Rarity rarity = save.Get<CharacterRepository>().Item(critter->informationId()).rarity;
			critter->SetGender(rarity == Rarity::Common ? Gender::Male : Gender::Female);
		}
	});
}

void RunDungeonAgain(TutorialBot& bot) {
	TestPlayer& player = bot.player;
	bot.PlayUntil("the dungeon list", [&] { return !player.Sees("DungeonDefeatPopupView"); }, 20);
	player.Wait(1);
	if (!player.SeesText("Repeat stage")) player.TapText("Enter");
	player.TapText("Battle");
}

// In Training, with the first two items.
void Evolve(TestPlayer& player, const std::string& critter) {
	player.Tap("RankTab");
	TapCard(player, critter);
	player.Tap("ConsumableCell[0]");
	player.Tap("ConsumableCell[1]");
	player.Tap("Upgrade");
	player.Tap("CharacterEvolutionPopupView/Continue");
}

} // namespace

TEST(Straying, TheBackKeyAndTapsBesideTheHandChangeNothing) {
	TutorialBot bot("stray");
	bot.Begin(2);
	bot.PlayUntil("the wild critter",
		[&] { return bot.player.Get<IGameplayReader>().onBattleStartBinder().value() == BattleType::Capture; });
	EXPECT_EQ(SharedLessons::Enemies().at(0)->characterHandler()->maxHp().value(), 280);
	bot.beforeStep = [&] {
		const auto top = bot.player.Get<PopupFactory>().popupStack()->topPopup();
		if (bot.player.Sees("CharacterPresenterView")) {
			bot.player.Back(); // skips the hatching, if it still goes on
			bot.player.Wait(2);
			bot.player.Back();
			EXPECT_TRUE(top->closed()) << "the hand has gone, so the back key works again";
			return true;
		}
		if (!bot.player.Sees("InteractionPromptPopupView")) return false;
		bot.player.Back();
		bot.player.TapAt({5, 1000});
		EXPECT_FALSE(top->closed());
		return false;
	};
	bot.Finish("BreedCharacterEquip");
	EXPECT_TRUE(bot.player.Get<ITutorialReader>().freeBreeded());
}

TEST(Straying, ALessonWhoseRelicWasSoldBeforeItsTurnWaitsForTheNextOne) {
	for (const auto& [key, slot] :
		{std::pair("EquipGear", EquipmentType::Weapon), std::pair("UpgradeGear", EquipmentType::HeadWear)}) {
		SCOPED_TRACE(key);
		TutorialBot bot("sold");
		TestPlayer& player = bot.player;
		bot.BeginAt(key, WithoutRelics);
		player.Get<TutorialService>().TryStartTutorial("Another", [] {}, false);
		player.Get<EquipmentService>().Sell(GiveRelic(player, slot));
		player.Get<TutorialService>().MoveTutorialQueue("Another");
		player.Wait(1);
		EXPECT_TRUE(bot.IsFree());
		EXPECT_TRUE(IsQueueIdle(player));
		EXPECT_TRUE(IsOpen(player, MenuTabType::Roster));

		GiveRelic(player, slot);
		bot.PlayUntil("the relic to be worn", [&] { return SomebodyWears(bot, slot); }, 60);
		EXPECT_TRUE(bot.HasFinished(key));
	}
}

TEST(Straying, ALessonNeitherCoversABossFightNorClosesTheStore) {
	TutorialBot bot("shopping");
	TestPlayer& player = bot.player;
	const auto fight = [&] { return player.Get<IGameplayReader>().onBattleStartBinder().value(); };
	bot.BeginAt("EquipGear", [](SaveBuilder& save) {
		WithoutRelics(save);
		save.Load<PlayerStorage>().progressInLatestArea = StageProgress::Full;
	});
	player.Tap("BossButton");
	player.Step();
	GiveRelic(player, EquipmentType::Weapon);
	player.WaitUntil("the boss", [&] { return fight() == BattleType::Boss; });
	for (const auto& enemy : SharedLessons::Enemies()) enemy->isImmortal = true;
	player.Tap("MenuTabView/Shop");
	player.Wait(1);
	player.Back();
	player.WaitUntilGone("StorePopupViewV2");
	player.Wait(2);
	EXPECT_FALSE(player.Sees("DialoguePopupView"));
	ASSERT_EQ(fight(), BattleType::Boss);

	player.Tap("MenuTabView/Shop");
	SharedLessons::ForceDefeat();
	player.WaitUntil("the next wave", [&] { return fight() == BattleType::Enemy; }, 60);
	player.Wait(2);
	EXPECT_TRUE(player.CanTap("StorePopupViewV2"));
	player.Back();
	player.Tap("ContextualDefeatPopupView/Okay"); // the advice has waited as well
	player.WaitFor("DialoguePopupView");
}

TEST(Straying, TheLessonAboutSkillsPointsAtNothingEmptyAndATapBesideItChangesNothing) {
	TutorialBot bot("curious");
	TestPlayer& player = bot.player;
	bot.BeginAt("UnlockSkill", [](SaveBuilder& save) {
		save.Load<TutorialStorage>().freeSkillPurchased = false;
		save.ReachStage({0, 0, 1});
		CharacterInstance& pupil = save.AddCritter("fox", SharedLessons::ThirdSkillLevel - 1, 2);
		const Economy& economy = save.Get<Economy>();
		pupil.AddXp(economy.XpRequiredForLevel(pupil.rank(), pupil.level()) - 1, economy);
		save.Load<RosterStorage>().partyMembers = {pupil.uniqueId()};
	});
	player.Tap("CharacterSkillsView/Skill3");
	player.WaitForText("Opens at level 5");

	const std::string button = "InteractionPromptPopupView/Target/Learn";
	bool isOffered = false;
	bot.beforeStep = [&] {
		if (!player.Sees(button)) return false;
		isOffered = true;
		EXPECT_NE(player.TextOf(button), "");
		const Vector2 place = ScreenQuery::VisibleRect(player.WaitFor(button))->middle();
		player.TapAt({540, 700});
		player.Wait(0.5);
		EXPECT_EQ(ScreenQuery::VisibleRect(player.WaitFor(button))->middle(), place);
		return false;
	};
	bot.Finish("UnlockSkill", 120);
	EXPECT_TRUE(isOffered);
	player.WaitUntilGone("CharacterSkillsView/SkillTip", 1);
}

TEST(Straying, TheFirstBossIsCelebratedBeforeTheLevelThatItBrings) {
	for (const bool quits : {false, true}) {
		TutorialBot bot("boss-level");
		bot.Begin(1, [](SaveBuilder& save) {
			save.ChooseStarter();
			save.Load<PlayerStorage>().progressInLatestArea = StageProgress::Full;
			CharacterInstance& starter = *save.Load<RosterStorage>().characters.begin()->value;
			starter.SetLevel(SharedLessons::ThirdSkillLevel - 1);
			const Economy& economy = save.Get<Economy>();
			starter.AddXp(economy.XpRequiredForLevel(starter.rank(), starter.level()) - 60, economy); // half a boss
		});
		bot.PlayUntil("the level", [&] {
			return bot.player.Get<IRosterReader>().GetPartyMember(0)->level() == SharedLessons::ThirdSkillLevel;
		});
		if (quits) bot.player.Reopen();
		bot.Finish("BeatBoss1");
		EXPECT_FALSE(bot.HasFinished("UnlockSkill"));
		bot.Finish("UnlockSkill", 20);
	}
}

TEST(Straying, ThePageOfANewFriendComesBeforeTheHandOnTheBossButton) {
	TutorialBot bot("page-before-boss");
	TestPlayer& player = bot.player;
	bot.BeginAt("Boss11Intro", MakeBoss11Ready);
	player.WaitFor("InteractionPromptPopupView");
	player.WaitUntil("a wild critter", [&] { return player.CanTap("CaptureModeView/Capture"); }, 600);
	player.Tap("CaptureModeView/Capture");
	player.Tap("DexPopupView/Close");
	player.WaitFor("InteractionPromptPopupView");
}

TEST(Straying, ATooltipThatLiesOpenUnderTheHandClosesWhenTheBossFightBegins) {
	TutorialBot bot("tooltip-before-boss");
	TestPlayer& player = bot.player;
	bot.BeginAt("Boss11Intro", MakeBoss11Ready);
	player.WaitFor("InteractionPromptPopupView/Target/BossButton");
	player.WaitFor<CharacterSkillsView>().skillButtonGrid->skillButtons.front()->selectionButton->Invoke();
	player.WaitFor("CharacterSkillsView/SkillTip");
	player.Tap("InteractionPromptPopupView/Target/BossButton");
	player.WaitUntilGone("CharacterSkillsView/SkillTip");
}

TEST(Straying, WillowPraisesTheOneWhoIsDressedOnASlowDeviceToo) {
	TutorialBot bot("slow");
	bot.frameTime = 0.3;
	TestPlayer& player = bot.player;
	std::string strongest;
	bot.BeginAt("EquipGear", [&](SaveBuilder& save) {
		WithoutRelics(save);
		strongest = save.AddCritter("elephant", 30, 4).uniqueId();
	});
	GiveRelic(player, EquipmentType::Weapon);
	bot.Finish("EquipGear", 60);
	EXPECT_TRUE(CritterOf(player, strongest)->equipment().ValueOr(EquipmentType::Weapon, nullptr));
}

TEST(Straying, TheLessonAboutHatsStartsWithNoOtherRelicAndWaitsForALostHatOnlySoLong) {
	TutorialBot bot("hat");
	TestPlayer& player = bot.player;
	bot.BeginAt("UpgradeGear", WithoutRelics);
	GiveRelic(player, EquipmentType::Weapon);
	player.Wait(1);
	EXPECT_TRUE(bot.IsFree());

	const std::string hat = GiveRelic(player, EquipmentType::HeadWear);
	player.WaitFor("DialoguePopupView");
	player.Get<EquipmentService>().Sell(hat);
	bot.lessonsMayBeGivenUp = true;
	bot.Finish("UpgradeGear", 30);
	PlayUntilIdle(bot);
}

TEST(Straying, TheLessonAboutHatsUpgradesTheHatEvenIfAWeaponLiesBeforeIt) {
	TutorialBot bot("hat-and-weapon");
	TestPlayer& player = bot.player;
	bot.BeginAt("UpgradeGear", [](SaveBuilder& save) {
		WithoutRelics(save);
		save.SetAmount(ItemType::SoftCurrency, 1'000'000);
	});
	const std::string weapon = GiveRelic(player, EquipmentType::Weapon);
	const std::string hat = GiveRelic(player, EquipmentType::HeadWear);
	bot.Finish("UpgradeGear", 60);
	bot.PlayUntilFree();
	const auto worn = player.Get<IRosterReader>().GetPartyMember(0)->equipment().ValueOr(
		EquipmentType::HeadWear, nullptr);
	ASSERT_TRUE(worn);
	EXPECT_EQ(worn->uniqueId(), hat);
	EXPECT_GT(worn->equipmentInstance()->level(), 0);
	EXPECT_EQ(player.Get<IEquipmentsReader>().GetEquipment(weapon)->level(), 0);
}

TEST(Straying, TheLessonAboutHatsFindsTheHatFarDownInTheWardrobe) {
	TutorialBot bot("deep-hat");
	bot.BeginAt("UpgradeGear", WithoutRelics);
	using enum EquipmentSet::SetEffect;
	for (const auto set : {LifePercentage, AttackPercentage, DefensePercentage})
		GiveRelic(bot.player, EquipmentType::Weapon, set);
	GiveRelic(bot.player, EquipmentType::HeadWear, CritChancePercentage);
	bot.PlayUntil("the hat to be worn", [&] { return SomebodyWears(bot, EquipmentType::HeadWear); }, 60);
	EXPECT_TRUE(bot.HasFinished("UpgradeGear"));
	bot.PlayUntilFree();
}

TEST(Straying, AHandThatAnotherPopupHasClosedComesBack) {
	TutorialBot bot("closed");
	bot.BeginAt("XpConsumable", [](SaveBuilder& save) {
		save.ReachStage(AfterBoss13);
		save.SetAmount(ItemType::SoftCurrency, 100'000'000);
	});
	bot.PlayUntil("the hand", [&] { return bot.player.Sees("InteractionPromptPopupView"); }, 20);
	bot.player.Get<PopupFactory>().CreateDexPopup(false, false, "", false, false, false);
	bot.Finish("XpConsumable", 60);
	bot.player.WaitForText("Amazing!");
	bot.player.Wait(1);
	EXPECT_FALSE(bot.player.Sees("DialoguePopupView")) << "Willow would hide the text";
	bot.player.Back();
	bot.player.WaitUntilGone("OptionsPopupView");
}

TEST(Straying, TheNestCannotBeReopenedInTheMomentBeforeItsLessonGoesOn) {
	TutorialBot bot("impatient");
	TestPlayer& player = bot.player;
	BeginAtBreeding(bot);
	const Vector2 nest = ScreenQuery::VisibleRect(player.WaitFor("MenuTabView/Breed"))->middle();
	bot.PlayUntil("the page of the new species", [&] { return player.CanTap("DexPopupView/Close"); });
	player.Tap("DexPopupView/Close");
	while (!player.Sees("DialoguePopupView")) {
		player.TapAt(nest);
		ASSERT_FALSE(player.Sees("BreedingView"));
	}
}

TEST(Straying, WhoHasHatchedTheFreeEggIsNotShownHow) {
	TutorialBot bot("hatched");
	TestPlayer& player = bot.player;
	BeginAtBreeding(bot);
	player.Get<FeaturesUnlockService>().UnlockFeature(FeatureType::Breeding); // as after a restart during the lesson
	player.Tap("MenuTabView/Breed");
	TapCard(player, "mum");
	TapCard(player, "dad");
	player.Get<IGameplayEventTrigger>().TriggerDefeat(BattleType::Boss);
	player.Tap("BreedingView/Hatch");
	bot.onTick = [&] { ASSERT_FALSE(player.Sees("InteractionPromptPopupView")); };
	bot.Finish("Breed", 20);
	EXPECT_TRUE(IsQueueIdle(player));
}

TEST(Straying, WillowWarnsOfTheFourthBossOnlyWhileItWins) {
	TutorialBot bot("warning");
	TestPlayer& player = bot.player;
	// As after a restart while the free egg hatched.
	bot.BeginAt("Boss4Intro", [](SaveBuilder& save) {
		save.ReachStage({0, 0, 3});
		save.Load<PlayerStorage>().progressInLatestArea = StageProgress::Full;
		save.Load<TutorialStorage>().tutorials.Set("BreedCharacterEquip", 0);
		AddReserve(save, "baby", "cat_owl").SetSource(RewardSource::CharacterBreeding);
	});
	bot.onTick = [&] { ASSERT_FALSE(player.SeesText("I would not bet on us")); };
	bot.Finish("Boss4Intro", 120);
}

TEST(Straying, WillowDoesNotPraiseATreatThatWasTooDear) {
	TutorialBot bot("poor");
	bot.BeginAt("XpConsumable", [](SaveBuilder& save) {
		save.ReachStage(AfterBoss13);
		save.SetAmount(ItemType::SoftCurrency, 0);
	});
	bot.onTick = [&] { ASSERT_FALSE(bot.player.SeesText("has grown")); };
	bot.Finish("XpConsumable", 60);
	PlayUntilIdle(bot);
}

TEST(Straying, AfterALostDungeonTheTabIsOpenAndAWinEndsTheLesson) {
	TutorialBot bot("lost-dungeon");
	TestPlayer& player = bot.player;
	bot.BeginAt("DungeonIntro", [](SaveBuilder& save) {
		save.Load<TutorialStorage>().freeDungeonPlayed = false;
		save.ReachStage({0, 1, 2});
		save.AddCritter("elephant", 20, 3);
	});
	bot.PlayUntil("the defeat", [&] {
		if (player.Sees("DungeonModeView")) SharedLessons::ForceDefeat();
		return player.Sees("DungeonDefeatPopupView");
	});
	EXPECT_FALSE(bot.HasFinished("DungeonIntro"));
	EXPECT_TRUE(IsOpen(player, MenuTabType::Dungeon));

	RunDungeonAgain(bot);
	bot.Finish("DungeonIntro");
	EXPECT_TRUE(player.Get<IUIStateReader>().dungeonLeaveEnabled().value());
	player.WaitForText("What a haul");
	PlayUntilIdle(bot);
}

TEST(Straying, ARankUpThatTheGiftDoesNotCoverEndsAtTheCrittersOwnCard) {
	TutorialBot bot("epic");
	TestPlayer& player = bot.player;
	std::string epic;
	bot.BeginAt("CharacterRankUp", [&](SaveBuilder& save) {
		for (const ItemType badge : {ItemType::RankUpConsumable4, ItemType::RankUpConsumable5})
			save.SetAmount(badge, 0);
		epic = save.AddCritter("elephant", 255).uniqueId();
	});
	EXPECT_TRUE(bot.IsFree()) << "only training it starts the lesson";
	player.Get<RosterService>().NotifyUpgradedCharacter(player.Get<IRosterReader>().GetCharacterHandler(epic));
	bot.lessonsMayBeGivenUp = true;
	bot.Finish("CharacterRankUp", 6);
	EXPECT_EQ(bot.steps, 4) << "Willow, the tab, the stars and the card";
	bot.PlayUntilFree();
}

TEST(Straying, TheRankUpLessonSpendsItsGiftAndLetsTheResultBeAdmired) {
	TutorialBot bot("evolution");
	TestPlayer& player = bot.player;
	bot.BeginAt("CharacterRankUp", [](SaveBuilder& save) {
		save.Load<TutorialStorage>().evolutionConsumablesClaimed = false;
		save.SetAmount(ItemType::RankUpConsumable3, 0);
		save.SetAmount(ItemType::RankUpConsumable5, 2);
		save.AddCritter("pig", 255);
	});
	bot.PlayUntil("the result", [&] { return player.CanTap("CharacterEvolutionPopupView/Continue"); }, 60);
	player.Wait(3);
	EXPECT_FALSE(player.Sees("InteractionPromptPopupView"));
	player.Picture("evolution-admired");
	player.WaitFor("InteractionPromptPopupView", 3);
	bot.Finish("CharacterRankUp", 20);
	EXPECT_EQ(player.Get<IWalletReader>().walletBinders().At(ItemType::RankUpConsumable5)->value(), 2);
}

TEST(Straying, WhoEvolvesBeforeTheLessonGetsItsGiftAsWell) {
	for (const bool isClosedBefore : {false, true}) {
		TutorialBot bot("early-evolution");
		TestPlayer& player = bot.player;
		bot.BeginAt("CharacterRankUp", [](SaveBuilder& save) {
			save.Load<TutorialStorage>().evolutionConsumablesClaimed = false;
			for (const ItemType item : {ItemType::XpConsumable1, ItemType::XpConsumable3, ItemType::XpConsumable4,
					 ItemType::XpConsumable5, ItemType::RankUpConsumable4, ItemType::RankUpConsumable5})
				save.SetAmount(item, 0);
			save.SetAmount(ItemType::RankUpConsumable3, 2);
			AddReserve(save, "pupil", "camel", 18, 1);
		});
		StopBattles(player);
		player.Tap("MenuTabView/Train");
		TapCard(player, "pupil");
		player.Tap("ConsumableCell[0]");
		player.Tap("ConsumableCell[1]");
		player.Tap("Upgrade");
		player.WaitForText("Amazing!");
		player.Back();
		Evolve(player, "pupil");
		player.Wait(1);
		isClosedBefore ? player.Reopen() : player.Back();
		bot.Finish("CharacterRankUp", 60);
		EXPECT_EQ(player.Get<IWalletReader>().walletBinders().At(ItemType::RankUpConsumable3)->value(), 3);
	}
}

TEST(Straying, WhoEvolvesBeforeWillowCanSpeakIsNotShownHow) {
	TutorialBot bot("evolved-after-dungeon");
	TestPlayer& player = bot.player;
	bot.BeginAt("CharacterRankUp", [](SaveBuilder& save) { AddReserve(save, "pupil", "camel", 255, 1); });
	// A dungeon's end opens a tab as well, and her words lie below it.
	player.Get<GameModeFactory>().CreateCampaign(true, MenuTabType::Train).Forget();
	Evolve(player, "pupil");
	player.Wait(1);
	player.Back();
	bot.onTick = [&] { ASSERT_FALSE(player.Sees("InteractionPromptPopupView")); };
	bot.Finish("CharacterRankUp", 20);
}

TEST(Straying, WhoHasGivenTheEvolvedFriendAwayIsTaughtWithTheNext) {
	TutorialBot bot("evolved-and-gone");
	TestPlayer& player = bot.player;
	bot.BeginAt("CharacterRankUp", [](SaveBuilder& save) {
		save.Load<TutorialStorage>().evolutionConsumablesClaimed = false;
		save.Load<InventoryStorage>().lastPlayed = AppDateTime::UtcNow().AddHours(-3);
		AddReserve(save, "pupil", "camel", 8);
		AddReserve(save, "evolved", "pig", 0, 2);
		AddReserve(save, "next", "fox", 255);
	});
	player.Tap("AfkRewardsPopupView/Collect"); // the lesson waits until no popup is open
	player.Tap("MenuTabView/Train");
	TapCard(player, "pupil");
	player.Wheel("Roster/Grid", -10);
	TapCard(player, "evolved");
	player.Tap("Upgrade");
	player.WaitForText("Amazing!");
	bot.PlayUntilFree();
	player.Wait(1);
	EXPECT_TRUE(bot.IsFree());
	player.Get<RosterService>().NotifyUpgradedCharacter(CritterOf(player, "next"));
	bot.Finish("CharacterRankUp", 60);
}

TEST(Straying, EachStarterTiresTheLastScriptedCritter) {
	for (const char* starter : {"chicken", "hedgehog", "camel"}) {
		TestPlayer player(PreparedSave::New, [&](SaveBuilder& save) {
			save.FinishLessons();
			save.ReachStage({0, 1, 2});
			save.Load<PlayerStorage>().progressInLatestArea = StageProgress::Full;
			save.Load<TutorialStorage>().scriptedCrittersShown = 3;
			const std::string leader = save.AddCritter(starter, 8, 1).uniqueId();
			const std::string helper = save.AddCritter("fox", 28, 2).uniqueId();
			save.Load<RosterStorage>().partyMembers = {leader, helper};
		});
		player.Tap("BossButton");
		player.WaitFor("CaptureModeView/Capture", 120);
		EXPECT_EQ(player.Get<IGameplayReader>().GetBattle()->capturableCharacter->informationId(), "polarbear");
	}
}

TEST(Straying, TheDailyOfferWaitsForTheEndOfALesson) {
	TutorialBot bot("offer");
	TestPlayer& player = bot.player;
	player.Start(PreparedSave::AfterLessons, [](SaveBuilder& save) {
		save.Load<TutorialStorage>().tutorials.Set("XpConsumable", 0);
		save.SetAmount(ItemType::SoftCurrency, 100'000'000);
	});
	bot.onTick = [&] { ASSERT_FALSE(player.Sees("SimpleOfferPopupView")); };
	bot.Finish("XpConsumable", 60);
	bot.onTick = nullptr;
	bot.PlayUntil("the offer", [&] { return player.Sees("SimpleOfferPopupView"); }, 20);
}

TEST(Straying, AnAnnouncementThatWasMissedComesWithTheNextStart) {
	for (const std::int32_t level : {0, 1}) {
		TutorialBot bot("news");
		bot.BeginAt("FeatureUnlock_Map", [&](SaveBuilder& save) { save.ReachStage({0, 2, level}); });
		bot.player.Wait(2);
		EXPECT_EQ(bot.player.Sees("FeatureUnlockFtuePopupView"), level == 0) << "later it is no news";
	}
}

TEST(Straying, TheQuestionForARatingHasItsTurnBetweenTwoLessons) {
	TutorialBot bot("rate-us");
	TestPlayer& player = bot.player;
	bot.BeginAt("ReachedArea2", [](SaveBuilder& save) {
		save.Get<RemoteConfig>().featureFlags().rateUsEnabled = true;
		save.Load<TutorialStorage>().tutorials.Set("UpgradeGear", 0);
		save.Load<InventoryStorage>().equipments.Clear();
	});
	GiveRelic(player, EquipmentType::HeadWear);
	player.Tap("DialoguePopupView/Continue");
	player.Wait(2);
	EXPECT_TRUE(player.CanTap("RateUsPopupView/Star4"));
	EXPECT_FALSE(bot.HasFinished("ReachedArea2"));
	bot.Finish("UpgradeGear", 60);
	EXPECT_TRUE(bot.HasFinished("ReachedArea2"));
}

TEST(StrayingLong, LosingEveryFirstTryCostsNoLesson) {
	TutorialBot bot("losing");
	bot.losesFirstTries = true;
	bot.Begin();
	bot.PlayUntil("the lost dungeon", [&] { return bot.player.Sees("DungeonDefeatPopupView"); }, 3600);
	RunDungeonAgain(bot);
	FinishNewFlow(bot);
}

TEST(StrayingLong, NorDoesItInTheClassicFlow) {
	TutorialBot bot("losing");
	bot.losesFirstTries = true;
	bot.Begin(1, ChooseClassicFlow);
	FinishClassicFlow(bot);
}

class WanderingLong : public testing::TestWithParam<int> {};

// Before some steps, and now and then between lessons, the monkey takes over: other tabs, the back key, selling,
// offering up, restarts. It may spoil a lesson, but not the game. Every fourth play has the classic flow.
TEST_P(WanderingLong, WhateverThePlayerDoesInBetweenTheGameOpensUp) {
	constexpr int HonestTicks = 1500; // after which the enemies give way, whatever has become of the party
	const bool isClassic = GetParam() % 4 == 3;
	TutorialBot bot("wandering");
	TestPlayer& player = bot.player;
	bot.lessonsMayBeGivenUp = true;
	if (isClassic) player.ShipFeatureFlags(R"({"ImprovedCollectionFtue": false})");
	bot.Begin(1 + GetParam() % 3, isClassic ? ChooseClassicFlow : TestPlayer::Prepare());
	Monkey monkey(player, static_cast<std::uint64_t>(GetParam()));
	RandomEngine random(static_cast<std::uint64_t>(GetParam()));
	int ticks = 0;
	const auto strayOnceIn = [&](int times) {
		if (ticks > 2 * HonestTicks || random.Range(0, times) != 0) return false;
		monkey.Act(random.Range(1, 25));
		player.ResizeWindow(1080, 1920);
		return true;
	};
	bot.beforeStep = [&] { return strayOnceIn(4); };
	bot.onTick = [&] {
		if (++ticks > HonestTicks) WeakenEnemies();
		if (strayOnceIn(60) || !bot.IsFree()) return;
		// The monkey may have travelled back.
		bot.TryTap("Resume");
	};
	bot.PlayUntil(
		"the third area", [&] { return player.Get<IPlayerCacheReader>().highestAchievedStage().area >= 2; }, 3600);

	bot.beforeStep = nullptr;
	bot.onTick = nullptr;
	PlayUntilIdle(bot, 120);
	using enum MenuTabType;
	for (const MenuTabType tab : {Shop, Dex, Breed, Roster}) EXPECT_TRUE(IsOpen(player, tab)) << NameOf(tab);
	EXPECT_TRUE(player.Get<IUIStateReader>().crittersRemovalEnabled().value());
	// The classic flow has no dungeons, and opens the map with a defeat.
	EXPECT_TRUE(isClassic || (IsOpen(player, Dungeon) && IsOpen(player, Map)));
}

INSTANTIATE_TEST_SUITE_P(, WanderingLong, testing::Range(0, 16));

#include "game/critters/CharacterFactory.h"
#include "game/features/IUIStateWriter.h"
#include "game/requests/IBrokerReader.h"
#include "game/roster/IRosterWriter.h"
#include "game/roster/RosterService.h"
#include "game/skills/NewSkillHandler.h"
#include "game/training/screens/CharacterTrainView.h"
#include "game/training/screens/CharacterUpgradeEvolutionMenuPopupViewController.h"
#include "game/wallet/AmountText.h"
#include "kit/CacheComparison.h"
#include "play/training/CritterPicking.h"

#include <gtest/gtest.h>

namespace {

constexpr const char* Popup = "CharacterUpgradeEvolutionMenuPopupView";

void OpenTraining(TestPlayer& player) {
	StopBattles(player);
	player.Tap("MenuTabView/Train");
	player.WaitFor(Popup);
}

int Offered(TestPlayer& player) { return player.Count("Slots/Friend") + player.Count("Slots/Treat"); }

// The whole bar, as one text.
std::string Bar(TestPlayer& player) {
	return player.TextOf("Progress/Number") + " " + player.TextOf("Progress/Bar/Text");
}

TEST(Training, WhatThePreviewPromisedIsWhatTheCritterHasAfterARestart) {
	TestPlayer player(PreparedSave::New, [](SaveBuilder& save) {
		StartAlone(save);
		save.SetAmount(ItemType::XpConsumable1, 2);
		AddReserve(save, "pupil", "fox", 14, 2).SetXp(7);
		AddReserve(save, "helper", "pig", 5);
		AddReserve(save, "darling", "crab").SetLocked(true);
	});
	OpenTraining(player);
	TapCard(player, "pupil");
	const std::string before = Bar(player);
	TapCard(player, "darling");
	player.WaitForText("This one is family");
	EXPECT_EQ(Offered(player), 0);

	TapCard(player, "helper");
	player.Tap("ConsumableCell[0]");
	player.Tap("ConsumableCell[1]");
	player.Tap("Slots/Slot2");
	EXPECT_EQ(Offered(player), 2);
	const std::string promised = Bar(player);
	EXPECT_NE(promised, before);
	player.Wait(3);
	player.Picture("train-level");
	player.Tap("Upgrade");
	player.WaitForText("Amazing!");
	EXPECT_EQ(CompareCachesWithSave(player.scope()), "");

	player.Reopen();
	OpenTraining(player);
	TapCard(player, "pupil");
	EXPECT_EQ(Bar(player), promised);
	EXPECT_FALSE(CritterOf(player, "helper"));
	EXPECT_EQ(player.Get<IBrokerReader>().Get(ItemType::XpConsumable1), 1);
}

TEST(Training, OfferingsEndAtTheHighestLevelAndNeedCoinsAndRespectALessonsCap) {
	TestPlayer player(PreparedSave::New, [](SaveBuilder& save) {
		StartAlone(save);
		save.SetAmount(ItemType::XpConsumable5, 2);
		AddReserve(save, "pupil", "pig", 2);
	});
	OpenTraining(player);
	TapCard(player, "pupil");
	player.Tap("ConsumableCell[0]");
	player.Tap("ConsumableCell[1]");
	EXPECT_EQ(Offered(player), 1);
	EXPECT_EQ(player.Count("Slots/Closed"), 5);
	EXPECT_EQ(Bar(player), "Lvl 10/10 Max level");

	// The backend would refuse a critter that a lesson holds at its level.
	player.Get<RosterService>().SetLevelCap(2);
	player.Tap("Upgrade");
	player.WaitForText("is at the top level");
	player.Get<RosterService>().RemoveLevelCap();

	player.Quit();
	player.Start(PreparedSave::Nothing, [](SaveBuilder& save) { save.SetAmount(ItemType::SoftCurrency, 0); });
	OpenTraining(player);
	TapCard(player, "pupil");
	player.Tap("ConsumableCell[0]");
	player.Tap("Upgrade");
	player.WaitFor("OptionsPopupView");
	EXPECT_EQ(player.Get<IBrokerReader>().Get(ItemType::XpConsumable5), 2);
}

TEST(Training, OfferingsEndWhereTheyReachALessonsCap) {
	TestPlayer player(PreparedSave::New, [](SaveBuilder& save) {
		StartAlone(save);
		save.SetAmount(ItemType::XpConsumable1, 2);
		AddReserve(save, "pupil", "pig");
	});
	player.Get<RosterService>().SetLevelCap(1);
	OpenTraining(player);
	TapCard(player, "pupil");
	player.Tap("ConsumableCell[0]");
	player.Tap("ConsumableCell[1]");
	EXPECT_EQ(Offered(player), 1);
}

TEST(Training, AFriendInRelicsIsGivenAwayOnlyOnceSureAndNoMoreBerriesAreListedThanFitIn) {
	TestPlayer player(PreparedSave::New, [](SaveBuilder& save) {
		StartAlone(save);
		save.SetAmount(ItemType::XpConsumable1, 7);
		AddReserve(save, "pupil", "fox", 14, 2);
		AddReserve(save, "bare", "pig");
		AddReserve(save, "dressed", "crab")
			.items()
			.Set(EquipmentType::Weapon, std::make_shared<CharacterEquipmentInstance>(save.AddRelic()));
	});
	OpenTraining(player);
	TapCard(player, "pupil");
	TapCard(player, "bare");
	EXPECT_EQ(player.Count("ConsumableCell"), 6);
	EXPECT_FALSE(player.SeesText("outfit"));
	TapCard(player, "dressed");
	player.WaitForText("would take its outfit along");
	player.Picture("train-dressed");
	EXPECT_EQ(Offered(player), 2);

	player.Tap("Upgrade");
	player.WaitForText("Are you sure?");
	player.Wait(1);
	player.Picture("train-dressed-question");
	player.TapText("Cancel");
	player.WaitUntilGone("OptionsPopupView");
	EXPECT_EQ(Offered(player), 2);
	player.Tap("Upgrade");
	player.TapText("Go on");
	player.WaitForText("Amazing!");
	EXPECT_FALSE(CritterOf(player, "dressed"));
}

TEST(Training, AFirstEvolutionIsWatchedToItsEndAndARepeatedOneCanBeSkipped) {
	TestPlayer player(PreparedSave::New, [](SaveBuilder& save) {
		StartAlone(save);
		for (const char* id : {"first", "second"}) AddReserve(save, id, "pig", 9);
		for (const char* id : {"helper1", "helper2"}) AddReserve(save, id, "crab");
	});
	OpenTraining(player);
	player.Tap("RankTab");
	TapCard(player, "helper1");
	TapCard(player, "helper2");
	player.WaitForText("needs level 10 first");
	player.Picture("train-rank-low");
	player.Tap("Unselect");

	TapCard(player, "first");
	TapCard(player, "helper1");
	TapCard(player, "helper2");
	EXPECT_EQ(Offered(player), 1);
	player.Wait(3);
	player.Picture("train-rank");
	const auto power = [&] { return ToGroupedString(int(CritterOf(player, "first")->powerScore().value())); };
	const std::string before = power();
	player.Tap("Upgrade");
	for (int moment = 0; moment < 5; ++moment) {
		player.Wait(0.45);
		player.Picture("evolution-" + std::to_string(moment));
		player.TapAt({100, 960});
	}
	EXPECT_FALSE(player.CanTap("CharacterEvolutionPopupView/Continue"));
	EXPECT_EQ(player.TextOf("Cap/Former") + ">" + player.TextOf("Cap/Reached"), "10>20");
	EXPECT_EQ(player.TextOf("Power/Former") + ">" + player.TextOf("Power/Reached"), before + ">" + power());
	player.Tap("CharacterEvolutionPopupView/Continue");
	player.WaitUntilGone("CharacterEvolutionPopupView");

	TapCard(player, "second");
	TapCard(player, "helper2");
	player.Tap("Upgrade");
	player.Wait(0.7);
	player.Back();
	player.Wait(1);
	EXPECT_TRUE(player.CanTap("CharacterEvolutionPopupView/Continue"));
	player.Back();
	player.WaitUntilGone("CharacterEvolutionPopupView");

	player.Reopen();
	EXPECT_EQ(CritterOf(player, "first")->rank(), 1);
	EXPECT_EQ(CritterOf(player, "second")->rank(), 1);
	EXPECT_EQ(player.Get<IRosterReader>().rosterSize(), 3);
}

TEST(Training, SkillsTakeNoMoreTeachersThanTheyCanLearnFromAndOnlyOfTheirKind) {
	TestPlayer player(PreparedSave::New, [](SaveBuilder& save) {
		StartAlone(save);
		for (const auto& skill : AddReserve(save, "pupil", "pig").skills()) {
			if (skill) skill->SetSkillRank(3);
		}
		for (const char* id : {"teacher1", "teacher2", "teacher3"}) AddReserve(save, id, "pig");
	});
	StopBattles(player);
	player.Get<IUIStateWriter>().SetUpgradeTabArguments({true, UpgradeTab::Skill});
	player.Get<PopupFactory>().CreateTrainPopup(CritterOf(player, "pupil"));
	player.Tap("SkillPanel/Skill1");
	player.Wait(0.5);
	player.Picture("train-skill-tooltip");
	EXPECT_TRUE(player.Sees("SkillPanel/SkillDescription"));
	player.Tap("SkillPanel/Skill1");
	player.WaitUntilGone("SkillPanel/SkillDescription");
	EXPECT_FALSE(player.Get<IUIStateWriter>().upgradeTabArguments().autoSelectCharacter);

	// A capture behind the popup must not bring a stranger into the list.
	const auto stranger = player.Get<CharacterFactory>().InstantiateCharacter("crab", RewardSource::Undefined);
	player.Get<IRosterWriter>().TryAddCharacter(stranger);
	player.Wait(0.5);
	EXPECT_EQ(CardOf(player, stranger->uniqueId()), nullptr);

	for (const char* id : {"teacher1", "teacher2", "teacher3"}) TapCard(player, id);
	EXPECT_EQ(Offered(player), 2);
	player.Picture("train-skill");
	player.Tap("Upgrade");
	// One popup for each of the two skills that a critter begins with.
	for (int skill = 0; skill < 2; ++skill) {
		player.Wait(1);
		EXPECT_EQ(
			player.TextOf("SkillUpPopupView/From") + ">" + player.TextOf("SkillUpPopupView/To"), "Level 4>Level 5");
		player.Tap("SkillUpPopupView/Continue");
	}
	player.WaitUntilGone("SkillUpPopupView");

	player.Reopen();
	EXPECT_EQ(CritterOf(player, "pupil")->skills()[0]->skillRank(), 4);
	EXPECT_TRUE(CritterOf(player, "teacher3"));
}

TEST(Training, QuickTapsSpendTheBadgesOfTheCrittersOwnRankFirst) {
	TestPlayer player(PreparedSave::New, [](SaveBuilder& save) {
		StartAlone(save);
		save.SetAmount(ItemType::RankUpConsumable3, 3);
		save.SetAmount(ItemType::RankUpConsumable5, 3);
		AddReserve(save, "ripe", "fox", 29, 2);
	});
	OpenTraining(player);
	player.Tap("RankTab");
	TapCard(player, "ripe");
	for (const char* badge : {"ConsumableCell[0]", "ConsumableCell[1]", "ConsumableCell[2]"}) player.Tap(badge);
	player.Wait(1);
	player.Picture("train-evolve-badges");
	player.Tap("Upgrade");
	player.WaitFor("CharacterEvolutionPopupView");
	EXPECT_EQ(player.Get<IBrokerReader>().Get(ItemType::RankUpConsumable5), 3);
}

TEST(Training, ALessonGetsThroughByWhatItPointsAt) {
	TestPlayer player(PreparedSave::New, [](SaveBuilder& save) {
		StartAlone(save);
		save.SetAmount(ItemType::RankUpConsumable3, 3);
		AddReserve(save, "ripe", "fox", 29, 2);
	});
	StopBattles(player);
	const auto popup = std::dynamic_pointer_cast<CharacterUpgradeEvolutionMenuPopupViewController>(
		player.Get<PopupFactory>().CreateTrainPopup(nullptr));
	const auto tap = [&](const auto& find) {
		player.Wait(1);
		const Ref<IClickable> target = find();
		ASSERT_TRUE(target);
		target->Invoke();
	};
	tap([&] { return popup->GetEvolutionTabButton(); });
	EXPECT_EQ(popup->GetCharacterToUpgradeXp().first, CritterOf(player, "ripe"));
	EXPECT_FALSE(popup->GetFirstEvolvableCharacterCard(1));
	tap([&] { return popup->GetFirstEvolvableCharacterCard(2); });
	for (int badge = 0; badge < 3; ++badge) tap([&] { return popup->GetConsumableCard(badge); });
	EXPECT_FALSE(popup->GetConsumableCard(3));
	tap([&] { return popup->GetUpgradeButton(); });
	player.WaitFor("CharacterEvolutionPopupView");
	EXPECT_EQ(CritterOf(player, "ripe")->rank(), 3);
}

TEST(Training, TheSummaryOfACritterGivesWayToItsBattleStats) {
	TestPlayer player(PreparedSave::New, [](SaveBuilder& save) { AddReserve(save, "pupil", "pig", 9); });
	StopBattles(player);
	CharacterTrainView& view = *player.Show("CharacterTrainView").Find<CharacterTrainView>();
	view.Setup(CritterOf(player, "pupil"));
	view.onLockPressed().Bind([&](bool locked) { view.SetLockState(locked); });
	EXPECT_EQ(player.TextOf("CharacterTrainView/Experience/Text"), "Full");
	player.Tap("CharacterTrainView/Lock");
	EXPECT_TRUE(player.Sees("CharacterTrainView/Shut"));

	player.Tap("CharacterTrainView/Stats");
	EXPECT_FALSE(player.Sees("CharacterTrainView/Growth"));
	CritterOf(player, "pupil")->currentHp().Set(12.5f);
	player.WaitForText("12.5", 1);
}

} // namespace

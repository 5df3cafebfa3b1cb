#include "game/equipment/EquipmentType.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/IFeaturesUnlockReader.h"
#include "game/features/IUIStateReader.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/MenuTabType.h"
#include "game/rules/Rarity.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/ui/popups/PopupFactory.h"
#include "kit/TestPlayer.h"
#include "play/tutorials/Pupil.h"

#include "game/ui/popups/stack/PopupStackViewController.h"

#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/tutorials/scripts/SharedLessons.h"

#include <gtest/gtest.h>

namespace {

bool WearsA(Pupil& pupil, EquipmentType slot) {
	for (const auto& [uniqueId, critter] : pupil.player.Get<IRosterReader>().roster()) {
		if (critter->equipment().ValueOr(slot, nullptr)) return true;
	}
	return false;
}

void FinishNewFlow(Pupil& pupil) {
	for (const char* key : {"NewGame", "Boss1Intro", "BeatBoss1", "Capture", "EquipCapturedCharacter", "Breed",
			 "BreedCharacterEquip", "XpConsumable", "UnlockSkill", "UnlockStore", "BeatBoss6", "ReachedArea2",
			 "DungeonIntro", "Boss11Intro", "EquipGear", "UpgradeGear", "CharacterRankUp", "ReachedArea3"})
		pupil.Finish(key);
	pupil.PlayUntil("peace", [&] { return pupil.IsFree(); });
	for (const MenuTabType tab : {MenuTabType::Shop, MenuTabType::Dex, MenuTabType::Breed, MenuTabType::Roster,
			 MenuTabType::Dungeon, MenuTabType::Map})
		EXPECT_TRUE(pupil.player.Get<IUIStateReader>().GetAvailabilityBinder(tab).value()) << NameOf(tab);
}

void PlayFirstHour(int starter) {
	Pupil pupil("first-hour");
	TestPlayer& player = pupil.player;
	pupil.Begin(starter);
	std::vector<FeatureType> met;
	const Token watch = player.Get<IFeaturesUnlockReader>().onFeatureUnlockedBinder().Bind(
		[&](const FeatureUnlock& unlock) { met.push_back(unlock.featureType); });
	FinishNewFlow(pupil);
	watch->Dispose();

	using enum FeatureType;
	EXPECT_EQ(met,
		(std::vector{CritterDex, Breeding, Training, SpeedButton, DailyQuests, Dungeons, Gears, AutoCapture, Map}));
	// A tutorial that gives up is complete too, so these show that each was really followed.
	const ITutorialReader& learnt = player.Get<ITutorialReader>();
	EXPECT_TRUE(learnt.freeBreeded());
	EXPECT_TRUE(learnt.freeSkillPurchased());
	EXPECT_TRUE(learnt.freeDungeonPlayed());
	EXPECT_GE(player.Get<IRosterReader>().GetActivePartySize(), 3);
	EXPECT_TRUE(WearsA(pupil, EquipmentType::Weapon));
	EXPECT_TRUE(WearsA(pupil, EquipmentType::HeadWear));
	EXPECT_TRUE(std::ranges::any_of(player.Get<IRosterReader>().GetParty(),
		[](const auto& member) { return member && member->rank() > StartingRank(member->rarity()); }));
}

// Before every so many steps, the game is closed and opened again.
void QuitEvery(Pupil& pupil, int interval, int first) {
	pupil.beforeStep = [&pupil, interval, next = first]() mutable {
		if (pupil.steps < next) return false;
		next = pupil.steps + interval;
		pupil.player.Reopen();
		return true;
	};
}

} // namespace

TEST(FirstHour, FollowingTheHandTeachesEveryFeatureInOrder) { PlayFirstHour(1); }

TEST(FirstHourLong, WithTheOtherStarters) {
	PlayFirstHour(2);
	PlayFirstHour(3);
}

TEST(FirstHour, TheBackKeyAndTapsBesideTheHandChangeNothing) {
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

TEST(FirstHour, GoesOnAfterQuittingInTheMiddleOfLessons) {
	Pupil pupil("quit");
	pupil.Begin(3);
	QuitEvery(pupil, 9, 4);
	pupil.Finish("XpConsumable");
	EXPECT_TRUE(pupil.player.Get<ITutorialReader>().freeBreeded());
	pupil.PlayUntil("peace", [&] { return pupil.IsFree(); });
}

class QuittingLong : public testing::TestWithParam<int> {};

// The interval is longer than any lesson, so that one which starts over can end.
constexpr int QuitInterval = 16;

TEST_P(QuittingLong, AtAnyStepTheFirstHourStillEnds) {
	Pupil pupil("quit");
	pupil.Begin();
	QuitEvery(pupil, QuitInterval, GetParam());
	FinishNewFlow(pupil);
}
INSTANTIATE_TEST_SUITE_P(, QuittingLong, testing::Range(0, QuitInterval));

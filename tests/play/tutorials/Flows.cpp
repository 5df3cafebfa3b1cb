/*
 * Holds what several tutorial tests share: playing a whole flow to its end, weakening enemies, and
 * drawing or finding equipment. Each of the two flows finishes its lessons by key and then hands
 * over to ExpectOpenGame, which checks that nothing stays locked. The bot must have begun with the
 * matching flow, as the keys differ between them.
 */
#include "play/tutorials/Flows.h"

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/config/RemoteConfig.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/data/FeatureFlags.h"
#include "game/equipment/EquipmentFactory.h"
#include "game/features/IUIStateReader.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/roster/IRoster.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/MenuTabType.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "kit/SaveBuilder.h"
#include "kit/TutorialBot.h"

#include <gtest/gtest.h>

namespace {

// Plays until no lesson holds the player, because a lesson still running could keep tabs or
// buttons locked.
void ExpectOpenGame(TutorialBot& bot, std::initializer_list<MenuTabType> tabs) {
	bot.PlayUntilFree();
	const IUIStateReader& uiState = bot.player.Get<IUIStateReader>();
	for (const MenuTabType tab : tabs) EXPECT_TRUE(uiState.GetAvailabilityBinder(tab).value()) << NameOf(tab);
	EXPECT_TRUE(uiState.crittersRemovalEnabled().value());
	EXPECT_TRUE(uiState.dungeonLeaveEnabled().value());
	EXPECT_EQ(bot.player.Get<IRosterReader>().levelCap(), IRoster::NoLevelCap);
}

} // namespace

void FinishNewFlow(TutorialBot& bot) {
	for (const char* key : {"NewGame", "BeatBoss1", "Capture", "EquipCapturedCharacter", "Breed", "BreedCharacterEquip",
			 "XpConsumable", "UnlockSkill", "UnlockStore", "BeatBoss6", "ReachedArea2", "DungeonIntro", "EquipGear",
			 "UpgradeGear", "CharacterRankUp", "ReachedArea3"})
		bot.Finish(key);
	// The bot is not sent after these one by one: they must have been finished along the way.
	for (int boss = 1; boss <= 11; ++boss) EXPECT_TRUE(bot.HasFinished("Boss" + std::to_string(boss) + "Intro"));
	using enum MenuTabType;
	ExpectOpenGame(bot, {Shop, Dex, Breed, Roster, Dungeon, Map});
}

void FinishClassicFlow(TutorialBot& bot) {
	for (const char* key : {"NewGame", "Boss1Intro", "EquipGear", "Boss2Defeat", "UnlockSkill", "Capture", "Boss4",
			 "Boss5DefeatAndBreed", "ReachedArea2", "CharacterRankUp"})
		bot.Finish(key);

	// When the first real defeat comes, and when farming has paid, is up to the balance. This bot loses now, and
	// does not wait to be told to go on.
	bot.PlayUntil("the way back", [&] {
		// Asked before the defeat is forced, so that no further defeat comes once the lesson is
		// over.
		if (bot.HasFinished("FarmIntroduction")) return true;
		SharedLessons::ForceDefeat();
		return false;
	});
	bot.PlayUntil("the way on", [&] {
		// Only a free bot taps here, so that the tap does not get in the way of a lesson.
		if (bot.IsFree()) bot.TryTap("Resume");
		return bot.HasFinished("ResumeAdventure");
	});
	using enum MenuTabType;
	ExpectOpenGame(bot, {Shop, Dex, Breed, Roster, Map});
}

void ChooseClassicFlow(SaveBuilder& save) { save.Get<RemoteConfig>().featureFlags().improvedCollectionFtue = false; }

// Leaves one health point, so that the enemy still falls to a real hit and the battle ends in the
// usual way. Health of 250 becomes 1, while 0 stays 0, so an enemy that has fallen is not brought
// back.
void WeakenEnemies() {
	for (const auto& enemy : SharedLessons::Enemies()) {
		auto& health = enemy->characterHandler()->currentHp();
		if (!enemy->isImmortal && health.value() > 1) health.Set(1);
	}
}

std::shared_ptr<CharacterEquipmentInstance> DrawRelic(
	EquipmentFactory& factory, const std::function<bool(const CharacterEquipmentInstance&)>& fits) {
	constexpr int Levels = 7, Draws = 1000;
	for (int draw = 0; draw < Draws; ++draw) {
		// Goes through 7 levels in each of 8 areas and then starts over: draw 10 is area 1, level
		// 3, draw 55 is area 7, level 6, and draw 56 is area 0, level 0 again.
		const auto relic = factory.CreateEquipmentInstanceForArea(
			{0, draw / Levels % 8, draw % Levels}, RewardSource::BattleBossReward);
		if (fits(*relic)) return relic;
	}
	throw PlayFailure("No stage has such a relic");
}

// Looks through the whole roster, so equipment on a critter outside the active party counts too.
bool SomebodyWears(TutorialBot& bot, EquipmentType slot) {
	for (const auto& [uniqueId, critter] : bot.player.Get<IRosterReader>().roster()) {
		if (critter->equipment().ValueOr(slot, nullptr)) return true;
	}
	return false;
}

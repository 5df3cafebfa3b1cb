#include "game/afk/IAfkRewardsReader.h"
#include "game/battle/fighters/CharacterWalk.h"
#include "game/critters/CharacterInformation.h"
#include "game/critters/CharacterInstance.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/debug/Cheats.h"
#include "game/debug/DebugOption.h"
#include "game/debug/DebugPanel.h"
#include "game/equipment/EquipmentType.h"
#include "game/equipment/IEquipmentsReader.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/quests/DailyQuestsService.h"
#include "game/requests/IBrokerReader.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/Rarity.h"
#include "game/skills/NewSkillHandler.h"
#include "game/wallet/ItemType.h"
#include "kit/CacheComparison.h"
#include "kit/TestPlayer.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/injection/Container.h"
#include "velmora/engine/injection/ScopeValidation.h"
#include "velmora/engine/scene/World.h"
#include "velmora/engine/ui/Input.h"

#include <gtest/gtest.h>

namespace {

// The developers' options in the real game.
class CheatsInGameTest : public testing::Test {
protected:
	~CheatsInGameTest() override { Cheats::SetEnabled(false); }

	// A set of options of the test's own, beside a game that has none.
	std::shared_ptr<Scope> StartCheats() {
		Cheats::SetEnabled(true);
		const auto scope = Cheats::Start(SharedFrom(&player.scope()));
		Cheats::SetEnabled(false);
		player.Step();
		return scope;
	}
	static DebugOption Find(Scope& cheats, std::string_view name) {
		for (const auto& container : cheats.GetAll<IDebugContainer>()) {
			for (const DebugOption& option : container->GetOptions()) {
				if (option.name == name) return option;
			}
		}
		throw ArgumentException(Format("There is no option {0}", name));
	}

	TestPlayer player{PreparedSave::MiddleGame};
};

} // namespace

TEST_F(CheatsInGameTest, ThePanelIsThereOnlyWhenAskedForAndOpensOnF1) {
	EXPECT_FALSE(DebugPanel::Instance());
	Cheats::SetEnabled(true);
	player.Restart();
	player.WaitFor<DebugPanel>();
	player.Press(Key::F1);
	player.WaitForText("SetLocalizationOverride");
	player.Picture("debug-panel");
	player.ScrollUntil("DebugPanel/ScrollView", [&] { return player.CanTap("DebugPanel/Choice[0]"); });
	player.Tap("DebugPanel/Choice[0]");
	player.Step(2);
	player.Picture("debug-choice");
	const std::string second = player.TextOf("Choice/List/Toggle[1]");
	player.Tap("Choice/List/Toggle[1]");
	EXPECT_EQ(player.TextOf("DebugPanel/Choice[0]/Caption"), second);
	player.Press(Key::F1);
	EXPECT_FALSE(player.SeesText("SetLocalizationOverride"));
}

TEST_F(CheatsInGameTest, OptionsWorkWithTheirDefaultsAndKeepCachesAndSaveAlike) {
	const auto cheats = StartCheats();
	EXPECT_EQ(ValidateScope(*cheats), std::vector<std::string>());
	for (const char* name : {"AddBadgeScore", "UnlockAllTiers", "ListAvailableBadges", "ShowBadgeStatus",
			 "SetTargetCreatureToLevel", "SetAllCreatureToLevel", "SetAllCreatureToMaxLevel",
			 "IncreaseSkillsLevelsByOne", "AddCritterToRosterFromRarity", "AddCritterToRosterFromId", "GenAllCritters",
			 "ResetBreedingCooldowns", "SetSkill", "TestTutorialBug", "DreamTeam", "UnlockFeature", "Add", "Remove",
			 "Reset", "CreateRelic", "ClearRelics", "SetMaxAFKTime", "CompleteAllQuests",
			 "ForceQuestRefreshIn10Seconds", "RemoveCalibrationOverride"}) {
		Find(*cheats, name).run();
		EXPECT_EQ(CompareCachesWithSave(player.scope()), "") << name;
	}
	EXPECT_TRUE(player.Get<IAfkRewardsReader>().hasAfkRewards().value());
	DailyQuestsService& quests = player.Get<DailyQuestsService>();
	for (const auto& [quest, progress] : quests.GetOnGoingQuests()) EXPECT_TRUE(quests.IsQuestClaimable(quest.id()));
	const DateTime expiry = quests.nextRefreshTime();
	player.WaitUntil("new quests", [&] { return quests.nextRefreshTime() > expiry; }, 12);
	cheats->Dispose();
}

TEST_F(CheatsInGameTest, ASkillOfTheSlotsOwnPoolIsShownAtOnceAndSurvivesTheNextStart) {
	constexpr std::size_t Slot = 1;
	const auto skillId = [&] { return player.Get<IRosterReader>().GetPartyMember(0)->skills().at(Slot)->skillId(); };
	const std::vector<std::string> pool = player.Get<IRosterReader>().GetPartyMember(0)->information().baseSkillPool;
	const auto other = std::ranges::find_if(pool, [&](const std::string& id) { return id != skillId(); });
	ASSERT_NE(other, pool.end());
	const auto cheats = StartCheats();
	player.Picture("skill-before");
	Find(*cheats, "SkillIndex").write(std::to_string(Slot));
	Find(*cheats, "SkillId").write(*other);
	Find(*cheats, "SetSkill").run();
	player.Wait(0.5);
	player.Picture("skill-set");
	cheats->Dispose();
	EXPECT_EQ(skillId(), *other);
	player.Reopen();
	EXPECT_EQ(skillId(), *other);
}

TEST_F(CheatsInGameTest, TheDreamTeamsSkillsSurviveTheNextStart) {
	const auto skills = [&] {
		std::vector<std::string> ids;
		for (const auto& member : player.Get<IRosterReader>().GetParty()) {
			for (const auto& skill : member->skills()) ids.push_back(skill->skillId());
		}
		return ids;
	};
	const auto cheats = StartCheats();
	Find(*cheats, "DreamTeam").run();
	cheats->Dispose();
	const std::vector<std::string> taught = skills();
	player.Reopen();
	EXPECT_EQ(skills(), taught);
}

TEST_F(CheatsInGameTest, TheWalletNeverGoesBelowNothingAndRelicsAreDrawnWithinTheirRanges) {
	const auto cheats = StartCheats();
	const auto coins = [&] { return player.Get<IBrokerReader>().Get(ItemType::SoftCurrency); };
	Find(*cheats, "Reset").run();
	Find(*cheats, "Add").run();
	EXPECT_EQ(coins(), 5000);
	Find(*cheats, "Remove").run();
	Find(*cheats, "Remove").run();
	EXPECT_EQ(coins(), 0);

	Find(*cheats, "ClearRelics").run();
	for (int i = 0; i < 50; ++i) Find(*cheats, "CreateRelic").run();
	const auto relics = player.Get<IEquipmentsReader>().GetAllEquipments();
	EXPECT_EQ(relics.size(), 50u);
	for (const auto& relic : relics) {
		EXPECT_TRUE(relic->equipmentType() >= EquipmentType::Weapon && relic->equipmentType() <= EquipmentType::Armor);
		EXPECT_TRUE(relic->rarity() >= Rarity::Common && relic->rarity() <= Rarity::Epic);
		EXPECT_LE(relic->rank(), 4);
	}
	cheats->Dispose();
}

TEST_F(CheatsInGameTest, OptionsThatOpenScreensOrRestartLeaveTheGameRunning) {
	for (const char* name :
		{"OpenProfileEdit", "PresentDex", "TestViewLoadException", "StartRecording", "SetSelectedLevel"}) {
		const auto cheats = StartCheats();
		Find(*cheats, name).run();
		player.Wait(1);
		cheats->Dispose();
	}
	for (const char* name : {"LockAllBadges", "SetLocalizationOverride", "ResetLocalizationOverride", "SetMaxStage"}) {
		const auto cheats = StartCheats();
		Find(*cheats, name).run();
		cheats->Dispose();
		player.WaitForRestart();
	}
	EXPECT_EQ(player.Get<IPlayerCacheReader>().highestAchievedStage(), AreaIndex());
}

TEST_F(CheatsInGameTest, BattlesCanBeDecided) {
	const auto cheats = StartCheats();
	const auto count = [](bool allies, bool immortal) {
		return std::ranges::count_if(World::Current().FindAll<CharacterWalk>(true), [=](const CharacterWalk* fighter) {
			return !fighter->dead() && fighter->ally() == allies && fighter->isImmortal == immortal;
		});
	};
	player.WaitUntil("both teams", [&] { return count(true, false) > 0 && count(false, false) > 0; });

	Find(*cheats, "MakeEnemiesImmortal").run();
	EXPECT_EQ(count(false, false) + count(true, true), 0);
	Find(*cheats, "PlayerInvincible").write("true");
	EXPECT_EQ(count(true, false), 0);
	const auto party = count(true, true);
	Find(*cheats, "KillAllEnemies").run();
	EXPECT_EQ(count(false, true), 0);
	EXPECT_EQ(count(true, true), party);
}

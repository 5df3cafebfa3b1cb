/*
 * Lets the bot follow the tutorials from a new game to the end of the new flow, once in the short
 * run and again for each starter and in Portuguese. PlayFirstHour does the work for all of them:
 * it listens for unlocked features, watches boss fights at each tick, finishes the flow and then
 * checks what the lessons left behind in the party and the tutorial state.
 */
#include "game/battle/DefaultBattle.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/IFeaturesUnlockReader.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/Rarity.h"
#include "game/tutorials/ITutorialReader.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "kit/TutorialBot.h"
#include "play/tutorials/Flows.h"
#include "velmora/engine/device/Preferences.h"

#include <gtest/gtest.h>

namespace {

void PlayFirstHour(TutorialBot& bot, int starter) {
	TestPlayer& player = bot.player;
	bot.Begin(starter);
	std::vector<FeatureType> met;
	const Token watch = player.Get<IFeaturesUnlockReader>().onFeatureUnlockedBinder().Bind(
		[&](const FeatureUnlock& unlock) { met.push_back(unlock.featureType); });
	// There can be moments without a battle, hence the null check. Popups are only forbidden while
	// the campaign screen shows a boss stage.
	bot.onTick = [&] {
		const auto battle = player.Get<IGameplayReader>().GetBattle();
		if (battle && battle->stage.bossStage && player.Sees("CampaignModeView"))
			EXPECT_FALSE(player.Get<PopupFactory>().popupStack()->hasActivePopups()) << "a boss fight is covered";
	};
	FinishNewFlow(bot);
	// The bot outlives this function, so the callbacks that refer to its locals have to go before
	// it returns.
	bot.onTick = nullptr;
	watch->Dispose();

	using enum FeatureType;
	// The whole list is compared, so a feature that is missing, extra, repeated or out of order
	// fails.
	EXPECT_EQ(met,
		(std::vector{CritterDex, Breeding, Training, SpeedButton, DailyQuests, Dungeons, Gears, AutoCapture, Map}));
	// Each lesson has had its effect.
	const ITutorialReader& learnt = player.Get<ITutorialReader>();
	EXPECT_TRUE(learnt.freeBreeded());
	EXPECT_TRUE(learnt.freeSkillPurchased());
	EXPECT_TRUE(learnt.freeDungeonPlayed());
	EXPECT_GE(player.Get<IRosterReader>().GetActivePartySize(), 3);
	EXPECT_TRUE(SomebodyWears(bot, EquipmentType::Weapon));
	EXPECT_TRUE(SomebodyWears(bot, EquipmentType::HeadWear));
	// Places in the party can be empty. A rank above the starting rank of the critter's rarity
	// proves that somebody was ranked up.
	EXPECT_TRUE(std::ranges::any_of(player.Get<IRosterReader>().GetParty(),
		[](const auto& member) { return member && member->rank() > StartingRank(member->rarity()); }));
}

} // namespace

TEST(FirstHour, FollowingTheHandTeachesEveryFeatureInOrder) {
	TutorialBot bot("first-hour");
	PlayFirstHour(bot, 1);
}

TEST(FirstHourLong, WithEachStarter) {
	for (const int starter : {1, 2, 3}) {
		TutorialBot bot("starter" + std::to_string(starter));
		PlayFirstHour(bot, starter);
	}
}

TEST(FirstHourLong, InPortuguese) {
	TutorialBot bot("portuguese");
	// Has to be set before the game begins in PlayFirstHour, so that the first lesson already uses
	// it.
	Preferences::Current().SetText("language_override", "pt-BR");
	PlayFirstHour(bot, 2);
}

#include "game/newgame/NewGameService.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/data/Economy.h"
#include "game/dex/IDexReader.h"
#include "kit/GameWithoutScreens.h"

#include <gtest/gtest.h>

TEST(NewGameService, TheChosenCritterLeadsThePartyOnTheScreensAndInTheSave) {
	GameWithoutScreens game(GameWithoutScreens::Start::BeforeFirstChoice);
	const auto starters = game.Get<NewGameService>().CreateStarterCharacters();
	game.Get<NewGameService>().SelectStarterCritter(2, {}).result();

	EXPECT_EQ(game.Leader()->id(), starters[2]->id());
	EXPECT_TRUE(game.Get<IDexReader>().IsCaught(starters[2]->id(), CharacterAge::Baby));
	EXPECT_EQ(game.Amount(ItemType::SoftCurrency), game.Get<Economy>().StartingCoins());
	EXPECT_EQ(game.Disagreements(), "");
	for (const auto& starter : starters) starter->Dispose();
}

/*
 * Tours the dungeon list, a live run and the popups that follow a win or a defeat. StartRun enters
 * the game mode itself, whereas Win and Lose only prepare a run through DungeonService and put
 * their popup on top, so no battle has to be played out. The stops that enter or prepare a run get
 * their tickets from GiveKeys.
 */
#include "game/campaign/gameplay/IGameplayEventTrigger.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/dungeons/DungeonService.h"
#include "game/dungeons/IDungeonReader.h"
#include "game/rewards/RewardPack.h"
#include "game/roster/IRosterReader.h"
#include "game/shell/GameModeFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/wallet/ItemType.h"
#include "kit/SaveBuilder.h"
#include "kit/TestPlayer.h"
#include "play/tour/Tour.h"
#include "velmora/engine/tasks/Task.h"

namespace {

// Shared by StartRun and PrepareRun, so the run on show and the runs behind the result popups
// belong to the same dungeon.
constexpr const char* Wardrobe = "iron_wardrobe";

std::vector<std::string> PartyOf(TestPlayer& player) {
	const auto party = player.Get<IRosterReader>().partyMembers();
	// Copies the ids into a vector of strings, the form in which both ways into a dungeon are
	// given the party here.
	return {party.begin(), party.end()};
}

void StartRun(TestPlayer& player) {
	player.Get<GameModeFactory>().CreateDungeonGameplay(Wardrobe, 0, 0, PartyOf(player)).Forget();
}

void PrepareRun(TestPlayer& player) {
	auto& dungeons = player.Get<DungeonService>();
	const auto run = dungeons.PrepareDungeon(Wardrobe, 0, 0, PartyOf(player), DungeonEntryMode::GameMode, {});
	// Preparing is a task, so it has to end before Win sets a result on the run or Lose shows its
	// popup.
	player.WaitUntil("the run", [&] { return run.isEnded(); });
}

void Win(TestPlayer& player) {
	PrepareRun(player);
	// The result comes before the claim, which is made for a won run. The claimed pack is
	// dereferenced at once, so the claim must yield one.
	player.Get<DungeonService>().SetDungeonResult(true);
	player.Get<PopupFactory>().CreateDungeonVictory(*player.Get<DungeonService>().ClaimDungeonVictory());
}

void Lose(TestPlayer& player) {
	PrepareRun(player);
	player.Get<PopupFactory>().CreateDungeonDefeat();
}

// Creates no popup itself: ContextualDefeat relies on the game answering the defeat event with
// one. PlainDefeat, by contrast, asks PopupFactory directly.
void LoseToTheBoss(TestPlayer& player) { player.Get<IGameplayEventTrigger>().TriggerDefeat(BattleType::Boss); }

void GiveKeys(SaveBuilder& save) { save.SetAmount(ItemType::DungeonTicket2, 20); }

const TourStops dungeons{
	{.name = "DungeonList",
		.shows = "DungeonListView",
		.tap = "MenuTabView/Dungeon",
		.prepare = [](SaveBuilder& save) { save.ReachStage({0, 2, 5}); },
		.isMain = true},
	{.name = "DungeonRun",
		.shows = "DungeonModeView",
		.open = StartRun,
		.pose = [](TestPlayer& player) { player.Wait(12); },
		.prepare = GiveKeys,
		.isMain = true,
		.isRepeatable = false},
	{.name = "DungeonVictory", .shows = "DungeonVictoryPopupView", .open = Win, .prepare = GiveKeys},
	{.name = "DungeonDefeat", .shows = "DungeonDefeatPopupView", .open = Lose, .prepare = GiveKeys},
	{.name = "ContextualDefeat",
		.shows = "ContextualDefeatPopupView",
		.open = LoseToTheBoss,
		.pose = [](TestPlayer& player) { player.Wait(1); }},
	{.name = "PlainDefeat",
		.shows = "PartyDefeatedPopupView",
		.open = [](TestPlayer& player) { player.Get<PopupFactory>().CreateDefeatedPopup(); }},
};

} // namespace

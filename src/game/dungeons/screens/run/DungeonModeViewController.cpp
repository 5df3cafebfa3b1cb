#include "game/dungeons/screens/run/DungeonModeViewController.h"

#include "game/dungeons/screens/run/DungeonGameplayLootViewController.h"
#include "game/events/GameRestartEvent.h"
#include "game/party/screens/slots/SimplePartySlotsViewController.h"
#include "game/rules/MenuTabType.h"
#include "game/sound/MusicTrack.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/popups/PopupFactory.h"
#include "game/ui/popups/stack/PopupStackViewController.h"
#include "game/ui/transitions/CloudTransitionViewController.h"
#include "game/wallet/PopupCurrencies.h"
#include "velmora/base/events/BindToken.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {
constexpr double BattleEndTime = 1.5; // in seconds; lets the last hit take effect before the screen changes
}

Task<> DungeonModeViewController::OnLoadComplete(CancellationToken cancellation) {
	co_await PrepareView(cancellation);
	HideCurrencies();
	disposables.Add(dungeonCache.leaveDungeonBinder().Bind(this, &DungeonModeViewController::OnDungeonLeave));
	disposables.Add(gameplayCache.onDefeatBinder().Bind(this, &DungeonModeViewController::OnPartyDefeated));
	disposables.Add(gameplayCache.onVictoryBinder().Bind(this, &DungeonModeViewController::OnVictory));
	audioViewController.PlayBackgroundMusic(MusicTrackId::GameLoop, true);
}

Task<> DungeonModeViewController::PrepareView(CancellationToken cancellation) {
	gameplay = viewControllerFactory.CreateDungeonGameplay();
	const auto partySlots = viewControllerFactory.CreateSimplePartySlots(resolver.Get<DungeonService>());
	const Children below{partySlots, viewControllerFactory.CreateDungeonGameplayLoot()};
	const Children above{gameplay, viewControllerFactory.CreateCloudTransition()};
	uiPointsOfInterest.AssignPartSlotUIPositionProvider(partySlots);
	co_await WhenAll({LoadChildren(above, view->verticalLayoutParent, cancellation),
		LoadChildren(below, view->belowBattle, cancellation)});
	co_await gameplay->CreateGameController(cancellation);
}

// For the whole run, since the wallet bar would lie on the dungeon's name: no popup brings it back when it closes.
void DungeonModeViewController::HideCurrencies() {
	wallet->ShowCurrencies(PopupCurrencies::NoCurrencies);
	for (const ItemType currency : auto(uiState.visibleCurrencies())) {
		uiState.SetGameplayWalletCurrencyVisibility(currency, false);
		disposables.Add(
			MakeToken([&state = uiState, currency] { state.SetGameplayWalletCurrencyVisibility(currency, true); }));
	}
}

void DungeonModeViewController::OnDungeonLeave() {
	if (!std::exchange(isDecided, true)) LeaveDungeon();
}

void DungeonModeViewController::OnPartyDefeated(BattleType battle) {
	if (battle != BattleType::None) MustSucceed(ShowBattleEndAsync(false));
}

void DungeonModeViewController::OnVictory(BattleType battle) {
	if (battle == BattleType::Boss) MustSucceed(ShowBattleEndAsync(true));
}

Task<> DungeonModeViewController::ShowBattleEndAsync(bool victory) {
	if (std::exchange(isDecided, true)) co_return;
	co_await Delay(BattleEndTime, disposeToken());
	dungeonService.SetDungeonResult(victory);
	LeaveDungeon();
}

void DungeonModeViewController::LeaveDungeon() {
	gameplay->ForceStop();
	// Settings, for example, may still be open, and would come back after the dungeon screen.
	const auto closePopups = [stack = popupFactory.popupStack()] { stack->CloseAllPopups(); };
	MustSucceed(gameModeFactory.CreateCampaign(false, MenuTabType::Dungeon, closePopups));
}

} // namespace critters

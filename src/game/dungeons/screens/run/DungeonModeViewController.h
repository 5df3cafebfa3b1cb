#pragma once

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/dungeons/DungeonService.h"
#include "game/dungeons/IDungeonReader.h"
#include "game/dungeons/screens/run/DungeonGameplayViewController.h"
#include "game/dungeons/screens/run/DungeonModeView.h"
#include "game/features/IUIStateWriter.h"
#include "game/shell/GameModeFactory.h"
#include "game/shell/audio/AudioViewController.h"
#include "game/ui/controllers/ViewController.h"
#include "game/ui/rewards/UIPointsOfInterest.h"
#include "game/ui/wallet/WalletViewController.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// The game mode that replaces the campaign during a dungeon run. It decides when the run is over, stores the result and
// returns to the campaign, where the dungeon screen shows the outcome. Only the first outcome counts: a run that is won
// can no longer be left, and one that is left can no longer be won.
class DungeonModeViewController final : public ViewController<DungeonModeView> {
public:
	DungeonModeViewController(std::shared_ptr<WalletViewController> wallet, ViewControllerContext& context)
		: ViewController(context), wallet(std::move(wallet)) {}

	void RestartGameplay() { gameplay->RestartGameplay(); }

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	Task<> PrepareView(CancellationToken cancellation);
	void HideCurrencies();
	void OnDungeonLeave();
	void OnPartyDefeated(BattleType battle);
	void OnVictory(BattleType battle);
	Task<> ShowBattleEndAsync(bool victory);
	void LeaveDungeon();

	UIPointsOfInterest& uiPointsOfInterest = Inject();
	AudioViewController& audioViewController = Inject();
	IDungeonReader& dungeonCache = Inject();
	IGameplayReader& gameplayCache = Inject();
	IUIStateWriter& uiState = Inject();
	GameModeFactory& gameModeFactory = Inject();
	DungeonService& dungeonService = Inject();
	const std::shared_ptr<WalletViewController> wallet;
	std::shared_ptr<DungeonGameplayViewController> gameplay;
	bool isDecided = false;
};

} // namespace critters

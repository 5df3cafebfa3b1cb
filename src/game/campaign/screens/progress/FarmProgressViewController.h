#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/screens/progress/FarmProgressView.h"
#include "game/ui/controllers/ViewController.h"

class Economy;
class GameStateController;
class IPlayerCacheReader;

// Counts the waves to the next bonus chest while the player farms a stage below the highest one. The chest arrives with
// the last wave, opens when that is won, and heals the party. A lost wave or another stage starts the count again.
class FarmProgressViewController final : public ViewController<FarmProgressView> {
public:
	FarmProgressViewController(Ref<GameStateController> gameStateController, ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnStageChanged(const AreaIndex& stage);
	void OnBattleSetup(BattleType battleType);
	void OnBattleStarted(BattleType battleType);
	void OnVictory(BattleType battleType);
	void OnDefeat(BattleType battleType);
	void OnGameRestarted();

	bool isFarming() const;
	bool IsFarmWave(BattleType battleType) const { return battleType == BattleType::Enemy && isFarming(); }
	// The waves before the one that brings the chest.
	std::int32_t pipCount() const;

	const Economy& economy = Inject();
	IPlayerCacheReader& playerCache = Inject();
	IGameplayReader& gameplayCache = Inject();
	const Ref<GameStateController> gameStateController;
	std::int32_t currentWave = 0; // won in a row
	AreaIndex currentStage; // which that count belongs to
};

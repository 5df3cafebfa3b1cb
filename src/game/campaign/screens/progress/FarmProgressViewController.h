#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/screens/progress/FarmProgressView.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class Economy;
class GameStateController;
class IPlayerCacheReader;

// Shows how many waves remain until the next bonus chest while the player farms an earlier stage. The chest appears
// with the last wave; winning that opens it and heals the party. A defeat or a change of the stage restarts the count.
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
	// The number of waves before the one with the chest.
	std::int32_t pipCount() const;

	const Economy& economy = Inject();
	IPlayerCacheReader& playerCache = Inject();
	IGameplayReader& gameplayCache = Inject();
	const Ref<GameStateController> gameStateController;
	std::int32_t currentWave = 0; // victories in a row
	AreaIndex currentStage; // the stage that currentWave belongs to
};

} // namespace critters

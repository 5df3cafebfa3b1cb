#pragma once

#include "game/battle/screens/hud/BossBannerView.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/ui/controllers/ViewController.h"

namespace critters {

class IGameFlowController;
class IPlayerCacheReader;

// Shows a boss fight on the simple BossBannerView. The game modes use BossHpBarViewController instead.
class DefaultBossBannerViewController final : public ViewController<BossBannerView> {
public:
	DefaultBossBannerViewController(
		std::shared_ptr<IGameFlowController> gameFlowController, ViewControllerContext& context);

private:
	Task<> OnLoadComplete(CancellationToken cancellation) override;
	void OnBattleStart(BattleType battleType);
	void OnStageChanged();
	void OnVictory(BattleType battleType);
	Task<> CelebrateVictory();

	IPlayerCacheReader& playerCache = Inject();
	IGameplayReader& gameplayCache = Inject();
	const std::shared_ptr<IGameFlowController> gameFlowController;
	Disposables bossDisposables; // the bindings to the present boss
};

} // namespace critters

#include "game/battle/screens/hud/DefaultBossBannerViewController.h"

#include "game/battle/flows/IGameFlowController.h"
#include "game/battle/screens/BossName.h"
#include "game/campaign/AreaIndex.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/player/IPlayerCacheReader.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {
constexpr double VictoryTime = 3;
}

DefaultBossBannerViewController::DefaultBossBannerViewController(
	std::shared_ptr<IGameFlowController> gameFlowController, ViewControllerContext& context)
	: ViewController(context), gameFlowController(std::move(gameFlowController)) {
	disposables.AddPart(bossDisposables);
}

Task<> DefaultBossBannerViewController::OnLoadComplete(CancellationToken) {
	using Self = DefaultBossBannerViewController;
	view->Hide();
	disposables.Add({playerCache.currentStageBinder().BindAndInvoke(this, &Self::OnStageChanged),
		gameplayCache.onBattleStartBinder().Bind(this, &Self::OnBattleStart),
		gameplayCache.onGameplayResetBinder().Bind(this, &Self::OnStageChanged),
		gameplayCache.onVictoryBinder().Bind(this, &Self::OnVictory)});
	co_return;
}

void DefaultBossBannerViewController::OnBattleStart(BattleType battleType) {
	bossDisposables.Dispose();
	if (battleType != BattleType::Boss) return;
	NewCharacterHandler& boss = *gameFlowController->enemies().front();
	view->SetBossName(BossName(boss));
	bossDisposables.Add({boss.maxHp().BindAndInvoke(view.get(), &BossBannerView::SetBossMaxHealth),
		boss.currentHp().BindAndInvoke(view.get(), &BossBannerView::UpdateBossHealth)});
	view->Show();
}

void DefaultBossBannerViewController::OnStageChanged() {
	if (playerCache.currentStage().bossStage) return;
	bossDisposables.Dispose();
	view->Hide();
}

// Where a portal leads to the next area, that is shown instead.
void DefaultBossBannerViewController::OnVictory(BattleType battleType) {
	if (battleType == BattleType::Boss && !playerCache.currentStage().LeadsToNextArea()) CelebrateVictory().Forget();
}

Task<> DefaultBossBannerViewController::CelebrateVictory() {
	view->Show();
	view->ShowBattleMode(false);
	co_await Delay(VictoryTime, disposeToken());
	view->Hide();
}

} // namespace critters

/*
 * Decides when the boss button is visible and passes its presses to the game flow. Battle setups,
 * the end of capture mode and stage changes lead to CheckProgress, which reads the current stage
 * and battle afresh. Derived classes can replace single reactions and still share BindToBattles.
 */
#include "game/campaign/screens/boss/BossButtonViewController.h"

#include "game/analytics/Analytics.h"
#include "game/battle/DefaultBattle.h"
#include "game/battle/flows/IGameFlowController.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

BossButtonViewController::BossButtonViewController(
	std::shared_ptr<IGameFlowController> gameFlowController, ViewControllerContext& context)
	: ViewController(context), gameFlowController(std::move(gameFlowController)) {}

Task<> BossButtonViewController::OnLoadComplete(CancellationToken) {
	BindToBattles();
	disposables.Add({playerCache.currentStageBinder().BindAndInvoke(this, &BossButtonViewController::CheckProgress),
		view->onBlockedButtonPressed.Bind(this, &BossButtonViewController::ReportBlockedPress)});
	co_return;
}

void BossButtonViewController::BindToBattles() {
	disposables.Add({gameplayCache.onBattleSetupBinder().Bind(this, &BossButtonViewController::OnBattleSetup),
		gameplayCache.onCaptureModeExited().Bind(this, &BossButtonViewController::CheckProgress),
		view->onButtonPressed.Bind(this, &BossButtonViewController::ChallengeBoss)});
}

void BossButtonViewController::OnBattleSetup(BattleType battleType) {
	// An enemy battle rechecks the progress and a battle of another type hides the button, but
	// None leaves it as it is.
	if (battleType == BattleType::Enemy)
		CheckProgress();
	else if (battleType != BattleType::None)
		view->Hide();
}

void BossButtonViewController::CheckProgress() {
	if (!playerCache.IsInHighestAchievedStage()) return view->Hide();
	const std::shared_ptr<DefaultBattle> battle = gameplayCache.GetBattle();
	// Having no battle counts as not being in a boss stage. If the condition fails, the view keeps
	// its present state instead of being hidden.
	if ((!battle || !battle->stage.bossStage) && playerCache.isLatestStageComplete()) view->Show();
}

void BossButtonViewController::ChallengeBoss() {
	// Hide blocks the view at once, so a second press during the shrinking is reported as blocked
	// and does not trigger another fight.
	view->Hide();
	gameFlowController->TriggerBossFight();
}

void BossButtonViewController::ReportBlockedPress() {
	analytics.SendEvent("BlockedBossButtonPressed", false,
		{{"Stage", playerCache.currentStage().ToText()},
			{"HighestAchievedStage", playerCache.highestAchievedStage().ToText()}});
}

} // namespace critters

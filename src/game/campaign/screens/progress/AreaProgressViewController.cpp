/*
 * Decides when the progress bar is visible and which stage its progress belongs to. Changes of the
 * stage, the progress and the battle arrive as separate events, so currentStage and lastBattle are
 * remembered between them. The view needs the right stage to tell a real loss from a new start.
 */
#include "game/campaign/screens/progress/AreaProgressViewController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/player/IPlayerCacheReader.h"
#include "game/roster/IRosterReader.h"

namespace critters {

AreaProgressViewController::AreaProgressViewController(ViewControllerContext& context) : ViewController(context) {}

Task<> AreaProgressViewController::OnLoadComplete(CancellationToken) {
	view->Hide();
	disposables.Add(playerCache.progressInLatestStageBinder().Bind(this, [this](std::int32_t progress) {
		if (playerCache.IsInHighestAchievedStage()) OnProgressChange(progress);
	}));
	disposables.Add(playerCache.currentStageBinder().BindAndInvoke(this, &AreaProgressViewController::OnStageChanged));
	disposables.Add(gameplayCache.onBattleStartBinder().Bind(this, &AreaProgressViewController::OnBattleStart));
	disposables.Add(gameplayCache.onCaptureModeExited().Bind(this, [this] {
		if (isUnderWay()) view->Show();
	}));
	// The leader is the party member at index 0 and serves as the source of both marker pictures.
	disposables.Add(rosterCache.partyChangedBinder().BindAndInvoke(this, [this] {
		const std::shared_ptr<NewCharacterHandler> leader = rosterCache.GetPartyMember(0);
		view->SetSpriteProvider(leader);
	}));
	co_return;
}

bool AreaProgressViewController::isUnderWay() const {
	return playerCache.IsInHighestAchievedStage() && !playerCache.isLatestStageComplete();
}

void AreaProgressViewController::OnStageChanged(const AreaIndex& stage) {
	currentStage = stage;
	if (isUnderWay() && !stage.bossStage)
		view->Show();
	else
		view->Hide();
}

void AreaProgressViewController::OnBattleStart(BattleType battleType) {
	// None doesn't overwrite the last type, so a boss battle is still known when the progress is
	// reset after it.
	if (battleType != BattleType::None) lastBattle = battleType;
	if (battleType == BattleType::Boss || battleType == BattleType::Capture) view->Hide();
}

void AreaProgressViewController::OnProgressChange(std::int32_t progress) {
	// Complete progress hides the bar without sliding it to the end.
	if (playerCache.isLatestStageComplete()) return view->Hide();
	view->Show();
	// After a boss victory the progress is reset just before the stage changes. That must not be shown as a loss.
	const bool isBossBeaten = progress == 0 && lastBattle == BattleType::Boss;
	// Passing the next stage makes the view see a different stage, so the fall to 0 isn't flashed.
	// Next is called on a copy; currentStage itself changes only in OnStageChanged.
	const AreaIndex stage = isBossBeaten ? AreaIndex(currentStage).Next() : currentStage;
	view->SetProgress(progress, stage, disposeToken()).Forget();
}

} // namespace critters

/*
 * Keeps the boss button back while autoChallengeBoss is set, and falls through to the base
 * behaviour once it is cleared. The flag is recomputed on load and on a stage change, and a lost
 * boss battle or a press clears it.
 */
#include "game/campaign/screens/boss/AutoBossButtonViewController.h"

#include "game/player/IPlayerCacheReader.h"

namespace critters {

Task<> AutoBossButtonViewController::OnLoadComplete(CancellationToken) {
	autoChallengeBoss = !playerCache.isLatestStageComplete();
	BindToBattles();
	disposables.Add(gameplayCache.onDefeatBinder().Bind(this, [this](BattleType battleType) {
		if (battleType == BattleType::Boss) autoChallengeBoss = false;
	}));
	disposables.Add(playerCache.currentStageBinder().Bind(this, &AutoBossButtonViewController::OnStageChanged));
	co_return;
}

void AutoBossButtonViewController::OnBattleSetup(BattleType battleType) {
	if (!autoChallengeBoss) BossButtonViewController::OnBattleSetup(battleType);
}

void AutoBossButtonViewController::CheckProgress() {
	// The flag holds back the check only in the highest stage. In an earlier stage the base check
	// still runs, and it hides the button.
	if (!autoChallengeBoss || !playerCache.IsInHighestAchievedStage()) BossButtonViewController::CheckProgress();
}

void AutoBossButtonViewController::ChallengeBoss() {
	BossButtonViewController::ChallengeBoss();
	autoChallengeBoss = false;
}

void AutoBossButtonViewController::OnStageChanged() {
	autoChallengeBoss = !playerCache.isLatestStageComplete();
	CheckProgress();
}

} // namespace critters

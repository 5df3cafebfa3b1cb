/*
 * Supplies the opening for tutorials built on a lost boss fight. StartWhenBossIsReady requests the
 * script at the right stage, and LoseToBoss is the coroutine that carries out the defeat; both
 * follow the battle type in onBattleStartBinder and the subclass's stage().
 */
#include "game/tutorials/scripts/classic/ForcedDefeatTutorialController.h"

#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/campaign/screens/CampaignGameplayViewController.h"
#include "game/campaign/screens/boss/IBossButtonViewController.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/SharedLessons.h"

namespace critters {

bool ForcedDefeatTutorialController::IsDone() { return HasPassed(stage()) || BaseTutorialController::IsDone(); }

void ForcedDefeatTutorialController::StartWhenBossIsReady() {
	// The immediate invocation covers a battle already running. A boss fight skips the queue,
	// since it could end before a queued script gets its turn.
	disposables.Add(gameplayCache.onBattleStartBinder().BindAndInvoke(this, [this](BattleType type) {
		if (playerCache.currentStage() == stage() && playerCache.isLatestStageComplete())
			TryStartTutorial(0, /*skipQueue=*/type == BattleType::Boss);
	}));
}

Task<> ForcedDefeatTutorialController::LoseToBoss() {
	const auto isBossFight = [this] { return gameplayCache.onBattleStartBinder().value() == BattleType::Boss; };
	if (pointsAtBoss() && !isBossFight()) co_await director->PointLater(director->BossButton());
	co_await director->Until(isBossFight);
	// The boss was defeated while this tutorial was waiting in the queue.
	if (HasPassed(stage())) throw TutorialInterrupted("its boss is beaten");
	SharedLessons::ForceDefeat();
	co_await director->Until([&] { return !isBossFight(); });
	screen.gameplay->bossButtonViewController()->BlockBossButton();
}

} // namespace critters

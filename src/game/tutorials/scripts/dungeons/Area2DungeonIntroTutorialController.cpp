#include "game/tutorials/scripts/dungeons/Area2DungeonIntroTutorialController.h"

#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/campaign/screens/CampaignGameplayViewController.h"
#include "game/campaign/screens/boss/IBossButtonViewController.h"
#include "game/dungeons/screens/end/DungeonVictoryPopupViewController.h"
#include "game/events/PopupEvents.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/FeaturesUnlockService.h"
#include "game/features/IUIStateWriter.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace critters {

bool Area2DungeonIntroTutorialController::IsDone() {
	return dungeonCache.result() != DungeonResult::None || tutorialCache.freeDungeonPlayed() ||
		BaseTutorialController::IsDone();
}

void Area2DungeonIntroTutorialController::Prepare() {
	disposables.Add(gameplayCache.onBattleStartBinder().BindAndInvoke(this, [this](BattleType type) {
		const AreaIndex unlockStage = featuresUnlockService.GetUnlockAreaIndexForFeature(FeatureType::Dungeons);
		if (type == BattleType::Boss && AreaIndex(playerCache.currentStage()).Next() == unlockStage)
			TryStartTutorial(0, /*skipQueue=*/true);
	}));
	disposables.Add(PopupOpenedEvent::BindTo<DungeonVictoryPopupViewController>(this, [this] { Complete(); }));
}

Task<> Area2DungeonIntroTutorialController::Script(std::int8_t) {
	screen.gameplay->bossButtonViewController()->BlockBossButton();
	SharedLessons::ForceDefeat();
	co_await director->Until([this] { return gameplayCache.onBattleSetupBinder().value() == BattleType::Enemy; });
	co_await director->Say(TutorialDirector::Goblin, {"dungeon_tutorial_goblin_intro", ""});
	co_await director->Say(
		TutorialDirector::WillowDefault, {"dungeon_tutorial_intro_willow", "dungeon_tutorial_intro_willow"});
	UnlockFeature(FeatureType::Dungeons);
	uiState.SetDungeonsLockState(false);
	co_await SharedLessons::EnterFirstDungeon(*director);
}

void Area2DungeonIntroTutorialController::Complete() {
	uiState.SetDungeonLeaveEnabled(true);
	screen.gameplay->bossButtonViewController()->UnlockBossButton();
	BaseTutorialController::Complete();
}

} // namespace critters

#include "game/tutorials/scripts/farming/BaseFarmTutorialController.h"

#include "game/analytics/Analytics.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/features/IUIStateWriter.h"
#include "game/maps/screens/CampaignMapPopupViewController.h"
#include "game/maps/screens/region/LevelSelectPopupViewController.h"
#include "game/roster/IRosterReader.h"
#include "game/rules/MenuTabType.h"
#include "game/tutorials/TutorialService.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/tutorials/scripts/farming/PartyPower.h"

namespace critters {

void BaseFarmTutorialController::Prepare() {
	uiState.SetDefeatPopupPresentationEnabled(false);
	disposables.Add(playerCache.selectedStageBinder().Bind(this, [this](const AreaIndex& stage) {
		if (stage < playerCache.highestAchievedStage()) Complete();
	}));
	disposables.Add(gameplayCache.onDefeatBinder().Bind(this, [this](BattleType type) {
		if (type != BattleType::Enemy && type != BattleType::Boss) return;
		// The hand leads to the end of the first area, which each difficulty locks anew.
		const AreaIndex& stage = playerCache.currentStage();
		if (stage >= minimumStage() && stage.area > 0) TryStartTutorial();
	}));
}

Task<> BaseFarmTutorialController::Script(std::int8_t) {
	director->DisableEscape();
	co_await Introduce();
	co_await director->PointAtTab(MenuTabType::Map);
	const auto map = co_await director->UntilOpened<CampaignMapPopupViewController>(TutorialId);
	disposables.Add(map->onRegionMapPresented().Bind(this, [this] { regionMapPresented = true; }));
	co_await director->Pause(TutorialId, mapSettleTime());
	co_await director->BlockUntil(TutorialId, [&] { return map->worldMapView() && map->worldMapView()->isReady(); });
	OnWorldMapReady();
	map->worldMapView()->ScrollToFarmLand(); // the player may be many lands away
	co_await director->PointAt(SharedLessons::Fixed(map->worldMapView()->farmLandButton()));
	co_await director->BlockUntil(TutorialId, [this] { return regionMapPresented; });
	co_await director->PointAt(SharedLessons::Fixed(map->regionMapView()->finalLevelDot()));
	const auto level = co_await director->UntilOpened<LevelSelectPopupViewController>(TutorialId);
	co_await director->PointAt(SharedLessons::Fixed(level->view->travelButton));
	co_await director->Expect("the journey", [this] { return IsMarkedComplete(); });
}

Task<> BaseFarmTutorialController::Introduce() {
	return director->Say(TutorialDirector::WillowDefault, {"tutorial_dialogue_farmintro", "ftue_farmfail_1"});
}

void BaseFarmTutorialController::Complete() {
	uiState.SetDefeatPopupPresentationEnabled(true);
	tutorialService.SetFarmIntroductionPowerScore(static_cast<std::int32_t>(PartyPower(rosterCache)));
	analytics.SendEvent("FirstFarmStart", false);
	BaseTutorialController::Complete();
}

} // namespace critters

#include "game/tutorials/scripts/farming/ResumeAdventureTutorialController.h"

#include "game/analytics/Analytics.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/campaign/screens/CampaignGameplayViewController.h"
#include "game/campaign/screens/IResumeAdventureButtonProvider.h"
#include "game/roster/IRosterReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/tutorials/scripts/farming/BaseFarmTutorialController.h"
#include "game/tutorials/scripts/farming/PartyPower.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

namespace {
constexpr float RequiredGrowth = 1.25f;
}

void ResumeAdventureTutorialController::Prepare() {
	AfterTutorial(BaseFarmTutorialController::TutorialId, [this] {
		disposables.Add(playerCache.selectedStageBinder().Bind(this, [this](const AreaIndex& stage) {
			if (stage == playerCache.highestAchievedStage()) Complete();
		}));
		disposables.Add(gameplayCache.onVictoryBinder().Bind(this, &ResumeAdventureTutorialController::OnVictory));
	});
}

void ResumeAdventureTutorialController::OnVictory(BattleType type) {
	if (type == BattleType::Capture) return;
	if (PartyPower(rosterCache) >= RequiredGrowth * static_cast<float>(tutorialCache.farmTutorialPowerScore()))
		TryStartTutorial();
}

Task<> ResumeAdventureTutorialController::Script(std::int8_t) {
	co_await director->Say(TutorialDirector::WillowPose, {"tutorial_dialogue_resumeadventure", "ftue_final"});
	const auto provider = screen.gameplay->resumeAdventureButtonProvider();
	co_await director->PointLater([provider] { return provider->resumeButton(); }, HandFlags::FlipHorizontal);
	// Travelling has usually completed the tutorial already.
	if (!IsMarkedComplete()) Complete();
}

void ResumeAdventureTutorialController::Complete() {
	analytics.SendEvent("FirstFarmEnd", false);
	BaseTutorialController::Complete();
}

} // namespace critters

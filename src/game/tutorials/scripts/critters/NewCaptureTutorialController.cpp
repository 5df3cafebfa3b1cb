#include "game/tutorials/scripts/critters/NewCaptureTutorialController.h"

#include "game/battle/flows/IGameFlowController.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/critters/CharacterBattleStats.h"
#include "game/critters/CharacterStat.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/dex/screens/DexPopupViewController.h"
#include "game/events/PopupEvents.h"
#include "game/roster/IRosterReader.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"

namespace {

// So that the fight lasts about as long as Willow speaks.
constexpr std::int32_t WildCritterHp = 280;

void SetHp(NewCharacterHandler& critter, std::int32_t hp) {
	// The base value itself, which nothing else may write: a temporary stat would end with the battle's first step.
	StatsAggregator& stat = const_cast<CharacterStats&>(critter.stats())[CharacterStat::HP];
	stat = {};
	stat.UpdateCharacter(hp);
	critter.UpdateMaxHp();
	critter.currentHp().Set(static_cast<float>(hp));
	critter.TriggerStatsChanged();
}

} // namespace

bool NewCaptureTutorialController::IsDone() {
	return rosterCache.rosterSize() > 1 || tutorialCache.firstCritterCaptured() || BaseTutorialController::IsDone();
}

void NewCaptureTutorialController::Prepare() {
	disposables.Add({gameplayCache.onBattleStartBinder().Bind(this, &NewCaptureTutorialController::OnBattleStart),
		gameplayCache.onCaptureModeEntered().Bind(this, [this] { inCaptureMode = true; }),
		PopupClosedEvent::BindTo<DexPopupViewController>(this, [this] { Complete(); })});
	SwitchInfiniteCaptureTime(true);
}

void NewCaptureTutorialController::OnBattleStart(BattleType type) {
	if (type != BattleType::Capture || scheduled()) return;
	for (const auto& enemy : SharedLessons::Enemies()) SetHp(*enemy->characterHandler(), WildCritterHp);
	TryStartTutorial();
}

Task<> NewCaptureTutorialController::Script(std::int8_t) {
	co_await director->Say(TutorialDirector::WillowDefault, {"tutorial_dialogue_capture1", "ftue_capture_1"});
	co_await director->Until([this] { return inCaptureMode; });
	co_await director->PointLater(director->CaptureButton());
	co_await director->Expect("the capture", [this] { return rosterCache.rosterSize() > 1; });
	// The dex normally shows the newcomer, but a flag can turn that off.
	co_await director->UntilNoPopupIsShown();
	Complete();
}

void NewCaptureTutorialController::Complete() {
	BaseTutorialController::Complete();
	SwitchInfiniteCaptureTime(false);
}

void NewCaptureTutorialController::SwitchInfiniteCaptureTime(bool enable) {
	if (const auto flow = gameplayCache.defaultGameFlowController()) flow->SwitchInfiniteCaptureTime(enable);
}

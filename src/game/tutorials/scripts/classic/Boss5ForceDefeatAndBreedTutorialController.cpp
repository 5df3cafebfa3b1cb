/*
 * Leads the player through a lost boss fight, breeding, filling the party and a rematch. Prepare
 * locks parts of the interface and picks the step to resume from the roster and party sizes;
 * Script then runs that step and all later ones. The script does not complete the tutorial itself:
 * CompleteFTUE does, called when the current stage moves past the boss or when the tutorial gives
 * up, and it lifts the locks again.
 */
#include "game/tutorials/scripts/classic/Boss5ForceDefeatAndBreedTutorialController.h"

#include "game/analytics/Analytics.h"
#include "game/breeding/screens/BreedingView.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/screens/CampaignGameplayViewController.h"
#include "game/campaign/screens/boss/IBossButtonViewController.h"
#include "game/data/FeatureFlags.h"
#include "game/data/IRemoteConfig.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/IUIStateWriter.h"
#include "game/roster/IRosterReader.h"
#include "game/tutorials/TutorialService.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"

namespace critters {

namespace {
// Script compares these with <=, so their order matters: 0 runs everything, 5 skips the defeat and
// breeding, and 7 goes straight to the rematch.
enum Step : std::int8_t { Defeat = 0, JoinParty = 5, Rematch = 7 };
constexpr std::int32_t FullParty = 3;
} // namespace

void Boss5ForceDefeatAndBreedTutorialController::Prepare() {
	SetInterfaceLocked(true);
	uiState.SetDefeatPopupPresentationEnabled(false);
	disposables.Add(playerCache.currentStageBinder().Bind(this, [this](const AreaIndex& current) {
		if (current > stage()) CompleteFTUE();
	}));
	const std::int32_t partySize = rosterCache.GetActivePartySize();
	// A full party comes first, even if more critters wait in the roster: with 3 in the party and
	// 4 owned, the rematch is offered, not the party lesson.
	if (partySize >= FullParty && IsBossReady()) return void(TryStartTutorial(Rematch));
	// Breeding has already paid off here, for example 3 critters owned but only 2 in the party, so
	// only the party lesson is left.
	if (rosterCache.rosterSize() >= FullParty && partySize < rosterCache.rosterSize())
		return void(TryStartTutorial(JoinParty));
	if (partySize >= FullParty) return Execute(Rematch);
	// With fewer than 3 critters, for example 2 owned and both in the party, the whole script is
	// still ahead.
	StartWhenBossIsReady();
}

Task<> Boss5ForceDefeatAndBreedTutorialController::Script(std::int8_t step) {
	if (step <= Defeat) {
		co_await LoseToBoss();
		co_await TeachBreeding();
	}
	if (step <= JoinParty) co_await TeachParty();
	// The rematch step can begin before the boss is available, so this waits without a timeout
	// while the player plays on.
	co_await director->Until([this] { return IsBossReady(); });
	co_await SharedLessons::OfferBoss(*director, screen.gameplay->bossButtonViewController(), 0.5);
}

Task<> Boss5ForceDefeatAndBreedTutorialController::TeachBreeding() {
	co_await director->Say(TutorialDirector::WillowDefault,
		{.text = "tutorial_dialogue_breedintro", .voice = "ftue_breed_1", .enqueue = true});
	if (unlocksFeature()) UnlockFeature(FeatureType::Breeding);
	// Lifts the lock that Prepare set. It is separate from unlocking the feature, which a subclass
	// can turn off, and the nest has to be reachable either way.
	uiState.SetBreedLockState(false);
	const auto nest = co_await SharedLessons::OpenNest(*director);
	const Ref<Object> grid = &nest->characterGridView->object();
	// The order of the targets is the order of the lesson: two parents, then the hatch button.
	co_await director->PointAt({SharedLessons::CritterCell(grid, 0), SharedLessons::CritterCell(grid, 1),
								   SharedLessons::Fixed(nest->hatchButton)},
		{});
	co_await director->UntilNoPopupIsShown();
}

Task<> Boss5ForceDefeatAndBreedTutorialController::TeachParty() {
	tutorialService.SetTutorialProgress(TutorialId, JoinParty);
	co_await director->Say(TutorialDirector::WillowDefault,
		{.text = "tutorial_dialogue_breedincomplete", .voice = "ftue_breed_2", .enqueue = true});
	const auto view = co_await SharedLessons::OpenPartyManagement(*director, "wait_for_party_popup");
	// A selected card leaves the grid, and the next one takes its position.
	const auto waiting = static_cast<std::size_t>(rosterCache.rosterSize() - rosterCache.GetActivePartySize());
	// One target for each critter outside the party: 3 owned and 2 in the party give a single
	// pick.
	co_await SharedLessons::ChooseAndConfirm(
		*director, view, std::vector(waiting, SharedLessons::CritterCell(view->scrollerParent(), 0)));
	// Holds last until they are released explicitly, and the wait below has no timeout, so they
	// must end first.
	director->ReleaseHolds();
	// The stage restarts with the new party.
	co_await director->UntilBattleStarts([](BattleType type) { return type == BattleType::Enemy; });
}

void Boss5ForceDefeatAndBreedTutorialController::GiveUp() {
	// CompleteFTUE does not touch the boss button, so it has to be unlocked here.
	screen.gameplay->bossButtonViewController()->UnlockBossButton();
	CompleteFTUE();
}

void Boss5ForceDefeatAndBreedTutorialController::CompleteFTUE() {
	// Both the stage binding and GiveUp lead here; the guard keeps the funnel event and the rating
	// popup from being repeated.
	if (IsMarkedComplete()) return;
	SetInterfaceLocked(false);
	// With improvedCollectionFtue on, the defeat popup that Prepare disabled is not enabled again
	// here.
	if (!remoteConfig.featureFlags().improvedCollectionFtue) uiState.SetDefeatPopupPresentationEnabled(true);
	analytics.SendFunnelCompletedEvent();
	if (remoteConfig.featureFlags().rateUsEnabled) popupFactory.CreateRateUsPopup();
	Complete();
}

void Boss5ForceDefeatAndBreedTutorialController::SetInterfaceLocked(bool locked) {
	uiState.SetShopLockState(locked);
	uiState.SetBreedLockState(locked);
	uiState.SetMapLockState(locked);
	// Removal takes an enabled flag rather than a lock state, hence the negation.
	uiState.SetCritterRemovalEnabled(!locked);
}

} // namespace critters

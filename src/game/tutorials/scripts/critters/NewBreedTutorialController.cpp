#include "game/tutorials/scripts/critters/NewBreedTutorialController.h"

#include "game/breeding/screens/BreedingView.h"
#include "game/campaign/AreaIndex.h"
#include "game/campaign/gameplay/IGameplayReader.h"
#include "game/campaign/gameplay/IGameplayWriter.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/critters/screens/cards/CharacterCardView.h"
#include "game/features/FeatureUnlockInformation.h"
#include "game/features/IUIStateWriter.h"
#include "game/rules/Rarity.h"
#include "game/tutorials/scripts/BaseTutorialController.h"
#include "game/tutorials/scripts/SharedLessons.h"
#include "game/tutorials/scripts/TutorialDirector.h"
#include "game/ui/lists/VirtualCellExtensions.h"
#include "game/ui/lists/VirtualGridCellContainer.h"
#include "game/ui/lists/VirtualVerticalGridScrollV2.h"
#include "game/ui/widgets/IClickable.h"

namespace critters {

namespace {

constexpr AreaIndex BreedStage{0, 0, 3};

// Finds one uncommon and one common critter.
std::array<Ref<IClickable>, 2> FindParents(const Object& grid) {
	std::array<Ref<IClickable>, 2> parents;
	for (VirtualGridCellContainer* cell : SharedLessons::CritterCells(grid)) {
		const Rarity rarity = cell->content()->FindInChildren<CharacterCardView>()->characterHandler()->rarity();
		if (rarity == Rarity::Uncommon) parents[0] = VirtualCellExtensions::AsClickable(*cell);
		if (rarity == Rarity::Common) parents[1] = VirtualCellExtensions::AsClickable(*cell);
		if (parents[0] && parents[1]) break;
	}
	return parents;
}

} // namespace

// After this stage the forced defeat cannot happen any more, and breeding would stay locked.
bool NewBreedTutorialController::IsDone() {
	return BaseTutorialController::IsDone() || tutorialCache.freeBreeded() || HasPassed(BreedStage);
}

void NewBreedTutorialController::Prepare() {
	uiState.SetBreedLockState(true);
	disposables.Add(gameplayCache.onBattleStartBinder().Bind(this, [this](BattleType type) {
		if (IsItsBoss(type) && !IsDone()) SharedLessons::ForceDefeat();
	}));
	disposables.Add(gameplayCache.onDefeatBinder().Bind(this, [this](BattleType type) {
		if (IsItsBoss(type) && !IsDone()) TryStartTutorial();
	}));
}

bool NewBreedTutorialController::IsItsBoss(BattleType type) const {
	return type == BattleType::Boss && playerCache.currentStage() == BreedStage;
}

Task<> NewBreedTutorialController::Script(std::int8_t) {
	// After a restart, the nest is open from the start, and the player may hatch the free egg before this lesson
	// begins.
	if (tutorialCache.freeBreeded()) co_return Complete();
	co_await director->Say(TutorialDirector::WillowDefault,
		{.text = "tutorial_dialogue_breedintro", .voice = "ftue_breed_1", .enqueue = true});
	UnlockFeature(FeatureType::Breeding);
	uiState.SetBreedLockState(false);
	const auto nest = co_await SharedLessons::OpenNest(*director);
	const auto parents = FindParents(nest->characterGridView->object());
	co_await director->PointAt(
		{SharedLessons::Fixed(parents[0]), SharedLessons::Fixed(parents[1]), SharedLessons::Fixed(nest->hatchButton)},
		{.delay = 0.1});
	director->ReleaseHolds();
	// First the new critter is presented, then the dex if it is a new species.
	co_await director->UntilNoPopupIsShown();
	co_await director->Say(TutorialDirector::WillowDefault, {"tutorial_dialogue_breedincomplete", "ftue_breed_2"});
	Complete();
}

void NewBreedTutorialController::Complete() {
	BaseTutorialController::Complete();
	uiState.SetBreedLockState(false);
}

} // namespace critters

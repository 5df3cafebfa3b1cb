/*
 * Registers the view components of the training screens by name and implements the PopupFactory
 * methods that open the training popup and its result popups. Each factory method picks a
 * presentation, passes its arguments on to the view controller and returns the popup it pushed.
 * The evolution and skill popups share the celebration settings, while the rank-up popup and the
 * guide start from the defaults.
 */
#include "game/training/screens/CharacterTrainView.h"
#include "game/training/screens/CharacterUpgradeEvolutionMenuPopupViewController.h"
#include "game/training/screens/results/CharacterEvolutionPopupViewController.h"
#include "game/training/screens/results/EvolutionGuidePopupViewController.h"
#include "game/training/screens/results/RankUpPopupViewController.h"
#include "game/training/screens/results/SkillUpPopupViewController.h"
#include "game/training/screens/tabs/RankEvolutionView.h"
#include "game/training/screens/tabs/UpgradeXpBar.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

namespace {

// The celebration popups have their own background, which covers the whole screen.
constexpr PopupPresentationArgs CelebrationPresentation{.showBehavior = PopupShowBehavior::None,
	.backgroundType = PopupBackgroundType::Hidden,
	.closeOnBackgroundClick = true,
	.closeOnEscape = true,
	.stopRenderingGameplay = true};

} // namespace

// Each string repeats the name of its class, so renaming a class means deciding about its string
// as well.
void RegisterTrainingScreens() {
	ComponentTypes::Add<CharacterUpgradeEvolutionMenuPopupView>("CharacterUpgradeEvolutionMenuPopupView");
	ComponentTypes::Add<UpgradeSlot>("UpgradeSlot");
	ComponentTypes::Add<UpgradeSlots>("UpgradeSlots");
	ComponentTypes::Add<UpgradeXpBar>("UpgradeXpBar");
	ComponentTypes::Add<LevelUpgradeView>("LevelUpgradeView");
	ComponentTypes::Add<RankEvolutionView>("RankEvolutionView");
	ComponentTypes::Add<SkillUpgradeView>("SkillUpgradeView");
	ComponentTypes::Add<CharacterEvolutionPopupView>("CharacterEvolutionPopupView");
	ComponentTypes::Add<EvolutionGuidePopupView>("EvolutionGuidePopupView");
	ComponentTypes::Add<RankUpPopupView>("RankUpPopupView");
	ComponentTypes::Add<SkillUpPopupView>("SkillUpPopupView");
	ComponentTypes::Add<CharacterTrainView>("CharacterTrainView");
}

PopupFactory::Popup PopupFactory::CreateTrainPopup(Critter selectedCritter) {
	return Push<CharacterUpgradeEvolutionMenuPopupViewController>(MenuPresentation, std::move(selectedCritter));
}

// Uses the celebration settings unchanged, so its show behavior is None.
PopupFactory::Popup PopupFactory::CreateCharacterEvolutionPopup(bool isNewEvolution, Critter critter) {
	return Push<CharacterEvolutionPopupViewController>(CelebrationPresentation, isNewEvolution, std::move(critter));
}

// The caller's show behavior replaces the None of the celebration settings. With enqueue false, as
// the training popup passes it, the popup is pushed instead of queued.
PopupFactory::Popup PopupFactory::CreateSkillUpPopup(PopupShowBehavior showBehavior,
	std::shared_ptr<NewSkillHandler> skill, Critter critter, std::int32_t formerLevel, bool enqueue) {
	return PushOrEnqueue<SkillUpPopupViewController>(
		enqueue, CelebrationPresentation.With(showBehavior), std::move(skill), std::move(critter), formerLevel);
}

// Unlike the skill popup, this one has no queueing option.
PopupFactory::Popup PopupFactory::CreateRankUpPopup(PopupShowBehavior showBehavior, Critter critter) {
	return Push<RankUpPopupViewController>(DefaultPresentationArgs.With(showBehavior), std::move(critter));
}

// Changes a local copy, so that the shared defaults keep their own rendering setting for other
// popups.
PopupFactory::Popup PopupFactory::CreateEvolutionGuidePopup() {
	PopupPresentationArgs presentation = DefaultPresentationArgs;
	presentation.stopRenderingGameplay = true;
	return Push<EvolutionGuidePopupViewController>(presentation);
}

} // namespace critters

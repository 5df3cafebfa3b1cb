/*
 * Connects the skill screens with the engine and the user interface. RegisterSkillScreens makes
 * the component classes known by name, and the two factory methods build the controllers for the
 * skills view and for the popup that unlocks a skill.
 */
#include "game/skills/screens/buttons/CharacterSkillButtonGridView.h"
#include "game/skills/screens/buttons/SkillRevealAnimation.h"
#include "game/skills/screens/tab/CharacterSkillsRevealConfig.h"
#include "game/skills/screens/tab/CharacterSkillsViewController.h"
#include "game/skills/screens/tab/CritterHeaderView.h"
#include "game/skills/screens/tab/SkillDetailsPanel.h"
#include "game/skills/screens/tooltips/PositionalTargetsView.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "game/skills/screens/tooltips/SkillUnlockTooltip.h"
#include "game/skills/screens/unlock/SkillRouletteMotionView.h"
#include "game/skills/screens/unlock/SkillRoulettePiece.h"
#include "game/skills/screens/unlock/SkillUnlockPopupMotionHandler.h"
#include "game/skills/screens/unlock/SkillUnlockPopupViewController.h"
#include "game/ui/popups/PopupFactory.h"
#include "velmora/engine/scene/ComponentTypes.h"

namespace critters {

// Each string repeats its class name by hand, and the compiler does not check that the two agree.
// Renaming a class therefore leaves its registered name as it was.
void RegisterSkillScreens() {
	ComponentTypes::Add<CharacterSkillButtonView>("CharacterSkillButtonView");
	ComponentTypes::Add<CharacterSkillButtonGridView>("CharacterSkillButtonGridView");
	ComponentTypes::Add<SkillRevealAnimation>("SkillRevealAnimation");
	ComponentTypes::Add<PositionalTargetsView>("PositionalTargetsView");
	ComponentTypes::Add<SkillTooltip>("SkillTooltip");
	ComponentTypes::Add<SkillUnlockTooltip>("SkillUnlockTooltip");

	ComponentTypes::Add<CharacterSkillsView>("CharacterSkillsView");
	ComponentTypes::Add<CharacterSkillsRevealConfig>("CharacterSkillsRevealConfig");
	ComponentTypes::Add<CritterHeaderView>("CritterHeaderView");
	ComponentTypes::Add<SkillDetailsPanel>("SkillDetailsPanel");

	ComponentTypes::Add<SkillRouletteMotionView>("SkillRouletteMotionView");
	ComponentTypes::Add<SkillRoulettePiece>("SkillRoulettePiece");
	ComponentTypes::Add<SkillUnlockPopupMotionHandler>("SkillUnlockPopupMotionHandler");
	ComponentTypes::Add<SkillUnlockPopupView>("SkillUnlockPopupView");
}

// The selection and the menu bar are moved into the controller, but the view is copied because it
// is tested afterwards. Without a view the controller is still returned, but Setup has not run on
// it.
std::shared_ptr<CharacterSkillsViewController> ViewControllerFactory::CreateCharacterSkills(
	Selection selection, MenuBar menuBar, Ref<CharacterSkillsView> view, CharacterSkillsViewType viewType) {
	auto skills = Create<CharacterSkillsViewController>(std::move(selection), std::move(menuBar), view, viewType);
	if (view) skills->Setup();
	return skills;
}

// Changes a copy of the default arguments, so only this popup ignores Escape and other popups keep
// their behaviour. The critter is handed over to the controller, and skillIndex is passed on
// without a range check here.
PopupFactory::Popup PopupFactory::CreateSkillUnlockPopup(Critter critter, std::int32_t skillIndex) {
	PopupPresentationArgs presentation = DefaultPresentationArgs;
	presentation.closeOnEscape = false;
	return Push<SkillUnlockPopupViewController>(presentation, std::move(critter), skillIndex);
}

} // namespace critters

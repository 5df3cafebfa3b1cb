/*
 * Connects the hatching popup to its critter once the popup has loaded. OnLoadComplete hands the
 * critter to the view, builds the skill grid and binds the buttons, with each subscription kept in
 * disposables. From then on, taps drive everything: a skill tap may open the tooltip, and a
 * background tap works through tooltip, hatching and dismissal in that order.
 */
#include "game/critters/screens/presenter/CharacterPresenterViewController.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/skills/NewSkillHandler.h"
#include "game/skills/screens/buttons/CharacterSkillButtonGridViewController.h"
#include "game/skills/screens/tooltips/SkillTooltip.h"
#include "game/ui/controllers/ViewControllerFactory.h"
#include "game/ui/widgets/AsyncImage.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

Task<> CharacterPresenterViewController::OnLoadComplete(CancellationToken) {
	view->critterImage->SetProvider(character);
	view->SetCharacter(*character);
	disposables.Add(view->keepButton->clicked().Bind(this, &CharacterPresenterViewController::Dismiss));
	disposables.Add({
		view->backgroundButton->clicked().Bind(this, &CharacterPresenterViewController::OnBackgroundPressed),
		view->skillTooltip->onClose().Bind(view->skillTooltip.get(), &SkillTooltip::Hide),
	});

	// The loop below reads the grid's buttons, so the grid is set up first. Each handler captures
	// its slot by value, since the loop variable is gone when a tap arrives.
	const auto grid = Own(
		viewControllerFactory.Create<CharacterSkillButtonGridViewController>(view->characterSkillButtonGrid));
	grid->SetupSkillButtons(character);
	for (std::int32_t slot = 0; slot < std::ssize(grid->skillButtons()); ++slot)
		disposables.Add(grid->FindButton(slot)->onSelect().Bind(this, [this, slot] { OnSkillSelected(slot); }));
	co_return;
}

void CharacterPresenterViewController::OnSkillSelected(std::int32_t slot) {
	const auto skill = SkillInSlot(*character, slot);
	// An empty slot or an unpurchased skill gives no tooltip.
	if (!skill || !skill->isPurchased()) return;
	view->skillTooltip->Present(
		skill, character, view->characterSkillButtonGrid->skillButtons[slot]->tooltipPosition());
}

// If a tooltip is open, the tap only closes that.
void CharacterPresenterViewController::OnBackgroundPressed() {
	if (view->skillTooltip->IsVisible()) return view->skillTooltip->Hide();
	// isRevealed turns true only when the bounce has finished, so a tap while the details are
	// still bouncing in also ends up here and does not dismiss the popup.
	if (!view->isRevealed()) return view->SkipHatching();
	Dismiss();
}

} // namespace critters

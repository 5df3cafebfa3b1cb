/*
 * Extends the basic card with two bars that are redrawn whenever the critter's health or
 * experience changes.
 */
#include "game/critters/screens/cards/AdvancedCharacterCardViewController.h"

#include "game/critters/NewCharacterHandler.h"
#include "velmora/engine/math/Share.h"

namespace critters {

void AdvancedCharacterCardViewController::SetCharacter(Critter critter) {
	// The base class goes first because ShowBars reads the critter back through
	// characterHandler().
	CharacterCardViewController::SetCharacter(critter);
	SetLayout(CardLayout::BasicWithGender);
	if (!critter) return;
	characterDisposables.Add(critter->currentHp().Bind(this, [this](float) { ShowBars(); }));
	// Only this binding invokes its callback at once. ShowBars draws both bars, so one call is
	// enough for the start.
	characterDisposables.Add(critter->currentXp().BindAndInvoke(this, [this](std::int64_t) { ShowBars(); }));
}

void AdvancedCharacterCardViewController::ShowBars() {
	if (!advancedView) return;
	const NewCharacterHandler& critter = *characterHandler();
	advancedView->hpBar->SetValue(Share(critter.currentHp().value(), critter.maxHp().value()));
	// At the maximum level the bar is shown full, whatever the experience is.
	const bool isAtMaxLevel = critter.level() >= critter.maxLevel();
	advancedView->xpBar->SetValue(isAtMaxLevel ? 1 : Share(critter.currentXp().value(), critter.maxXp().value()));
}

} // namespace critters

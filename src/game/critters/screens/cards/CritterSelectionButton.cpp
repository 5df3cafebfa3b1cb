/*
 * Fades a starter's selection highlight in or out, and removes the arrow in both cases, since a
 * choice has then been made.
 */
#include "game/critters/screens/cards/CritterSelectionButton.h"

#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/picture/Group.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Button.h"

namespace critters {

namespace {
constexpr double FadeTime = 0.2; // seconds
}

void CritterSelectionButton::List(Members& m) {
	m("selectedLayoutRoot", selectedLayoutRoot)("emptySelectionArrow", emptySelectionArrow);
	m("button", button)("cardParent", cardParent);
}

IEventBinder<>& CritterSelectionButton::onPress() { return button->clicked(); }

void CritterSelectionButton::FadeSelection(float alpha) {
	// An earlier fade would otherwise go on changing the same alpha values.
	selection.Kill();
	// The arrow is only made transparent, so it must stop catching touches separately.
	emptySelectionArrow->SetBlocksTouches(false);
	selection =
		Sequence().Append(FadeTo(*emptySelectionArrow, 0, FadeTime)).Join(FadeTo(*selectedLayoutRoot, alpha, FadeTime));
}

} // namespace critters

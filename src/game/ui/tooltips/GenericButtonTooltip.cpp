/*
 * Sets up one button anew for each presentation, so that the same tooltip serves different texts,
 * styles and actions.
 */
#include "game/ui/tooltips/GenericButtonTooltip.h"

#include "velmora/platform/localization/Localizer.h"

namespace critters {

void GenericButtonTooltip::List(Members& m) {
	BaseTooltip::List(m);
	m("button", button);
}

void GenericButtonTooltip::PresentGenericButtonTooltip(const Vector3& position, const GenericButtonArgs& args) {
	button->SetText(Localizer::Localize(args.textKey));
	button->SetButtonStyle(args.buttonStyle);
	// Otherwise a press would also run the actions of earlier presentations.
	button->RemoveAllListeners();
	button->clicked().Bind(this, [this, action = args.onButtonClicked] {
		if (action) action();
		// The action may have destroyed this tooltip.
		if (exists()) Hide();
	});
	Present(position.flat());
}

} // namespace critters

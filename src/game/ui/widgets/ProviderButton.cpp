/*
 * Shows either the connected icon or the badge, depending on the link, and forwards the button's
 * clicks.
 */
#include "game/ui/widgets/ProviderButton.h"

namespace critters {

void ProviderButton::List(Members& m) {
	m("connectedIcon", connectedIcon)("button", button)("badge", badge)("providerType", providerType);
}

void ProviderButton::Setup(bool isLinked) {
	SetState(isLinked);
	button->clicked().Bind(this, [this] {
		// Read at each click, so onClick may be set or replaced after Setup.
		if (onClick) onClick();
	});
}

void ProviderButton::SetState(bool isLinked) {
	connectedIcon->SetActive(isLinked);
	badge->object().SetActive(!isLinked);
}

} // namespace critters

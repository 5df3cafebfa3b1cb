#pragma once

#include "velmora/base/Enum.h"

namespace critters {

// What happens to the popups that are already shown. Undefined is rejected.
ENUM_OF(std::uint8_t, PopupShowBehavior, Undefined, HideAll, CloseAll, None);
// The overlay behind the popup: none, transparent, or dark.
ENUM(PopupBackgroundType, Disabled, Hidden, Dark);

// How the popup stack shows a popup.
struct PopupPresentationArgs {
	PopupShowBehavior showBehavior{};
	PopupBackgroundType backgroundType{};
	bool closeOnBackgroundClick = false;
	bool closeOnEscape = false;
	bool showMenuBar = false;           // the menu bar stays visible and can be used
	bool stopRenderingGameplay = false; // the popup covers the battle, so its camera can be switched off

	constexpr PopupPresentationArgs With(PopupShowBehavior behavior) const {
		PopupPresentationArgs changed = *this;
		changed.showBehavior = behavior;
		return changed;
	}
};

} // namespace critters

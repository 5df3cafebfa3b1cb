#pragma once

#include "base/Enum.h"

// What a new popup does to those that are shown already. Undefined is refused.
ENUM_OF(std::uint8_t, PopupShowBehavior, Undefined, HideAll, CloseAll, None);
// The veil behind a popup: none, transparent or dark.
ENUM(PopupBackgroundType, Disabled, Hidden, Dark);

// How one popup is shown.
struct PopupPresentationArgs {
	PopupShowBehavior showBehavior{};
	PopupBackgroundType backgroundType{};
	bool closeOnBackgroundClick = false;
	bool closeOnEscape = false;
	bool showMenuBar = false;           // the menu bar stays visible and usable below it
	bool stopRenderingGameplay = false; // it covers the battle, which need not be drawn

	constexpr PopupPresentationArgs With(PopupShowBehavior behavior) const {
		PopupPresentationArgs changed = *this;
		changed.showBehavior = behavior;
		return changed;
	}
};

#pragma once

#include "game/events/Signal.h"

namespace critters {

// Events about the player's account. Listeners must unbind themselves: they are not removed when the game restarts.
class AccountEvents {
public:
	// Raised when an account was linked to a sign-in provider, or the attempt has ended.
	inline static Signal<> onAccountConnectionChanged;
	static void TriggerAccountConnectionChanged() { onAccountConnectionChanged.Trigger(); }
};

} // namespace critters

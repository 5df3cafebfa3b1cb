#pragma once

#include "game/events/Signal.h"

// The player's account. Its listeners unbind themselves; the end of the app's scope leaves them alone.
class AccountEvents {
public:
	// An outside sign-in was connected, or the attempt has ended.
	inline static Signal<> onAccountConnectionChanged;
	static void TriggerAccountConnectionChanged() { onAccountConnectionChanged.Trigger(); }
};

#pragma once

#include "base/events/BindableEvent.h"

namespace Velmora {

// Records some sessions of play for the makers of the game.
class IPlaytest {
public:
	virtual ~IPlaytest() = default;
	virtual IEventBinder<>& onStart() = 0;
	virtual IEventBinder<>& onStop() = 0;
	virtual IEventBinder<>& onAbort() = 0;
};

} // namespace Velmora

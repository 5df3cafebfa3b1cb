#pragma once

#include "base/events/BindableEvent.h"

namespace velmora {

// Remote playtests: records selected play sessions (screen and data) and uploads them for the game's designers.
class IPlaytest {
public:
	virtual ~IPlaytest() = default;
	virtual IEventBinder<>& onStart() = 0;
	virtual IEventBinder<>& onStop() = 0;
	virtual IEventBinder<>& onAbort() = 0;
};

} // namespace velmora

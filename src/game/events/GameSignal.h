#pragma once

#include "game/events/EventChannels.h"
#include "game/events/Signal.h"

namespace critters {

// A global signal. All its handlers are removed when the game restarts, so that no old listeners remain.
template<class Payload = void>
class GameSignal : public Signal<Payload> {
public:
	GameSignal() {
		EventChannels::WhenReset([this] { this->Dispose(); });
	}
};

} // namespace critters

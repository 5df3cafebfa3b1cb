#pragma once

#include "game/events/Signal.h"

namespace critters {

// A global event channel, which connects code that shares no references. Each event is a class derived from this one.
// All handlers are removed when the game restarts, so that no old listeners remain.
template<class Channel, class Payload = void>
class EventChannel {
public:
	template<class... Handler>
	static Token Bind(Handler... handler) {
		return signal.Bind(std::move(handler)...);
	}
	// Takes the payload, if the channel has one.
	template<class... Sent>
	static void Trigger(const Sent&... payload) {
		signal.Trigger(payload...);
	}
	static void Dispose() { signal.Dispose(); }

private:
	inline static Signal<Payload> signal;
};

} // namespace critters

#pragma once

#include "game/events/GameSignal.h"

namespace critters {

// A global event channel, which connects code that shares no references. Each event is a class derived from this one.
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
	inline static GameSignal<Payload> signal;
};

} // namespace critters

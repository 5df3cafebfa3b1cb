#pragma once

#include "game/events/Signal.h"

// A signal that crosses scopes and layers: one for the whole process, named by a class of its own. When the app's scope
// ends, its handlers are dropped, so that a restarted game begins without old listeners.
template<class Channel, class Payload = void>
class EventChannel {
public:
	template<class... Handler>
	static Token Bind(Handler... handler) {
		return signal.Bind(std::move(handler)...);
	}
	// With the payload, if the channel has one.
	template<class... Sent>
	static void Trigger(const Sent&... payload) {
		signal.Trigger(payload...);
	}
	static void Dispose() { signal.Dispose(); }

private:
	inline static Signal<Payload> signal;
};

#pragma once

#include "base/BindableEvent.h"

// A signal that crosses scopes and layers: one for the whole process, named by a class of its own. Whoever tears down
// the app's scope drops its handlers, so that a restarted game begins without old listeners.
template<class Channel, class Payload = void>
class EventChannel {
public:
	template<class... Handler>
	static Token Bind(Handler... handler) {
		return Event().Bind(std::move(handler)...);
	}
	template<class... Value>
	static void Trigger(Value... value) {
		if constexpr (sizeof...(Value) == 0)
			Event().Trigger();
		else
			Event().Set(std::move(value)...);
	}
	static void Dispose() { Event().Dispose(); }

private:
	static BindableEvent<Payload>& Event() {
		if constexpr (std::is_void_v<Payload>) {
			static BindableEvent<> event;
			return event;
		} else {
			static BindableEvent<Payload> event{true};
			return event;
		}
	}
};

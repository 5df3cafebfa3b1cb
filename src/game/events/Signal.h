#pragma once

#include "velmora/base/events/EventBindings.h"

namespace critters {

// An event without a stored value, unlike BindableEvent. So it does not keep the last payload alive.
template<class Payload = void>
class Signal : public Bindable<Signal<Payload>, Payload> {
	using Sent = std::conditional_t<std::is_void_v<Payload>, std::nullptr_t, Payload>;

public:
	void Trigger() const
		requires std::is_void_v<Payload>
	{
		bindings.Notify(nullptr);
	}
	void Trigger(const Sent& payload) const
		requires(!std::is_void_v<Payload>)
	{
		bindings.Notify(&payload);
	}

	Token BindHandler(std::shared_ptr<EventHandler> handler, Owned* owner) {
		return bindings.Add(std::move(handler), owner);
	}
	void Dispose() { bindings.Clear(); }

private:
	EventBindings bindings;
};

} // namespace critters

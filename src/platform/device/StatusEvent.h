#pragma once

#include "base/events/BindableEvent.h"

#include <functional>

namespace Velmora {

// Tells about a status that may be settled before anybody listens: who binds after that hears it at once, inside the
// call.
template<class T>
class StatusEvent final : public IEventBinder<T> {
public:
	// Those who heard a settled status either go on listening or are done.
	enum class Listeners : unsigned char { Stay, HearOnce };

	StatusEvent(std::function<const T&()> status, T unsettled, Listeners listeners)
		: status(std::move(status)), unsettled(unsettled), listeners(listeners) {}

	const T& value() const override { return status(); }
	Token BindHandler(std::shared_ptr<EventHandler> handler, Owned* owner) override {
		const Token token = bindings.Add(std::move(handler), owner);
		const T now = status();
		if (now == unsettled) return token;
		EventBindings::NotifyOne(token, &now);
		if (listeners == Listeners::HearOnce) token->Dispose();
		return token;
	}
	void Notify(T settled) {
		bindings.Notify(&settled);
		if (listeners == Listeners::HearOnce) bindings.Clear();
	}
	void Dispose() override { bindings.Clear(); }

private:
	const std::function<const T&()> status;
	const T unsettled;
	const Listeners listeners;
	EventBindings bindings;
};

} // namespace Velmora

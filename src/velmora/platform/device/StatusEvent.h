#pragma once

#include "velmora/base/events/BindableEvent.h"

#include <functional>

namespace velmora {

// An event for a status that may be settled before anybody subscribes. A handler bound later is called immediately,
// inside Bind.
template<class T>
class StatusEvent final : public IEventBinder<T> {
public:
	// Whether handlers stay bound after they received a settled status.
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

} // namespace velmora

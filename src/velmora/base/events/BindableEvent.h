#pragma once

#include "velmora/base/events/EventBindings.h"
#include "velmora/base/events/SameValue.h"
#include "velmora/base/text/Format.h"

namespace velmora {

// The read-only side of an event, to be handed to observers: they can subscribe, but not raise it.
template<class T = void>
class IEventBinder : public Bindable<IEventBinder<T>, T>, public virtual IDisposable {
public:
	virtual const T& value() const = 0;
	virtual Token BindHandler(std::shared_ptr<EventHandler> handler, Owned* owner) = 0;

	// Subscribes, then calls only the new handler with the current value.
	template<class... Handler>
	Token BindAndInvoke(Handler... handler) {
		Token token = this->Bind(std::move(handler)...);
		EventBindings::NotifyOne(token, &value());
		return token;
	}
};

template<>
class IEventBinder<void> : public Bindable<IEventBinder<void>, void>, public virtual IDisposable {
public:
	virtual Token BindHandler(std::shared_ptr<EventHandler> handler, Owned* owner) = 0;

	template<class... Handler>
	Token BindAndInvoke(Handler... handler) {
		Token token = this->Bind(std::move(handler)...);
		EventBindings::NotifyOne(token, nullptr);
		return token;
	}
};

// An event that can also be raised.
template<class T = void>
class IBindableEvent : public IEventBinder<T> {
public:
	virtual void Set(T value) = 0;
};

template<>
class IBindableEvent<void> : public IEventBinder<void> {
public:
	virtual void Trigger() = 0;
};

// An observable value: notifies its handlers when the value changes, or on every Set when constructed with
// triggerSameValue. Handlers run in the order in which they were bound. Disposing unbinds them; the event stays usable.
template<class T = void>
class BindableEvent final : public IBindableEvent<T> {
public:
	explicit BindableEvent(bool triggerSameValue = false, T initialValue = T())
		: triggerSameValue(triggerSameValue), internalValue(std::move(initialValue)) {}

	const T& value() const override { return internalValue; }
	void Set(T value) override {
		if (!triggerSameValue && SameValue(value, internalValue)) return;
		internalValue = value;
		bindings.Notify(&value);
	}

	Token BindHandler(std::shared_ptr<EventHandler> handler, Owned* owner) override {
		return bindings.Add(std::move(handler), owner);
	}
	void Dispose() override { bindings.Clear(); }
	std::size_t handlerCount() const { return bindings.count(); }
	// The current value as a string.
	std::string ToText() const { return velmora::ToText(internalValue); }

private:
	const bool triggerSameValue;
	T internalValue;
	EventBindings bindings;
};

// An event without a value.
template<>
class BindableEvent<void> final : public IBindableEvent<void> {
public:
	void Trigger() override { bindings.Notify(nullptr); }

	Token BindHandler(std::shared_ptr<EventHandler> handler, Owned* owner) override {
		return bindings.Add(std::move(handler), owner);
	}
	void Dispose() override { bindings.Clear(); }
	std::size_t handlerCount() const { return bindings.count(); }

private:
	EventBindings bindings;
};

} // namespace velmora

#pragma once

#include "base/EventBindings.h"

// Tells its handlers that something happened. Unlike a bindable event it keeps no value, so nothing that was sent
// through it lives longer for that.
template<class Payload = void>
class Signal : public Bindable<Signal<Payload>, Payload> {
public:
	void Trigger(const Payload& payload) const { bindings.Notify(&payload); }
	Token BindHandler(std::shared_ptr<EventHandler> handler, Owned* owner) {
		return bindings.Add(std::move(handler), owner);
	}
	void Dispose() { bindings.Clear(); }
	std::size_t handlerCount() const { return bindings.count(); }

private:
	EventBindings bindings;
};

template<>
class Signal<void> : public Bindable<Signal<void>, void> {
public:
	void Trigger() const { bindings.Notify(nullptr); }
	Token BindHandler(std::shared_ptr<EventHandler> handler, Owned* owner) {
		return bindings.Add(std::move(handler), owner);
	}
	void Dispose() { bindings.Clear(); }
	std::size_t handlerCount() const { return bindings.count(); }

private:
	EventBindings bindings;
};

// A signal that crosses scopes and layers: one for the whole process, named by a class of its own. When the app's scope
// ends, its handlers are dropped, so that a restarted game begins without old listeners.
template<class Channel, class Payload = void>
class EventChannel {
public:
	template<class... Handler>
	static Token Bind(Handler... handler) {
		return signal.Bind(std::move(handler)...);
	}
	static void Trigger(const Payload& payload) { signal.Trigger(payload); }
	static void Dispose() { signal.Dispose(); }
	static std::size_t handlerCount() { return signal.handlerCount(); }

private:
	inline static Signal<Payload> signal;
};

template<class Channel>
class EventChannel<Channel, void> {
public:
	template<class... Handler>
	static Token Bind(Handler... handler) {
		return signal.Bind(std::move(handler)...);
	}
	static void Trigger() { signal.Trigger(); }
	static void Dispose() { signal.Dispose(); }
	static std::size_t handlerCount() { return signal.handlerCount(); }

private:
	inline static Signal<> signal;
};

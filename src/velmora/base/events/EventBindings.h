#pragma once

#include "velmora/base/events/BindToken.h"

#include <cstdint>
#include <type_traits>
#include <vector>

namespace velmora {

// One handler of an event, and at the same time the token that removes it.
class EventHandler : public BindToken {
public:
	using Call = void (*)(EventHandler& handler, const void* value);

	explicit EventHandler(Call call) : call(call) {}
	void Dispose() override;

private:
	friend class EventBindings;

	Call call;
	std::shared_ptr<Owned::Life> owner;
	std::weak_ptr<struct HandlerList> list;
};

// A handler together with the callable that it runs.
template<class Function>
class FunctionHandler : public EventHandler {
public:
	FunctionHandler(Call call, Function&& function) : EventHandler(call), function(std::move(function)) {}

	Function function;
};

// The type-erased handler list of one event. It is copy-on-write: a notification iterates over a snapshot, so handlers
// may bind and unbind while it runs.
class EventBindings {
public:
	EventBindings() = default;
	EventBindings(const EventBindings&) = delete;
	EventBindings& operator=(const EventBindings&) = delete;
	~EventBindings();

	Token Add(std::shared_ptr<EventHandler> handler, Owned* owner = nullptr);
	void Notify(const void* value) const;
	// Calls one handler as a notification would.
	static void NotifyOne(const Token& handler, const void* value);
	void Clear();
	std::size_t count() const;

private:
	static void CallHandler(EventHandler& handler, const void* value);

	std::shared_ptr<HandlerList> list;
};

// Wraps a function that takes the event's value, or nothing.
template<class Value, class Function>
std::shared_ptr<EventHandler> MakeHandler(Function function) {
	auto call = [](EventHandler& handler, const void* value) {
		auto& function = static_cast<FunctionHandler<Function>&>(handler).function;
		if constexpr (std::is_void_v<Value>)
			function();
		else if constexpr (std::is_invocable_v<Function&, const Value&>)
			function(*static_cast<const Value*>(value));
		else
			function();
	};
	// Held through the base, so that the control block is compiled only once.
	return std::shared_ptr<EventHandler>(
		static_cast<EventHandler*>(new FunctionHandler<Function>(call, std::move(function))));
}

// A CRTP mixin with the Bind overloads of every event: a function, an owner and a function, or an owner and a member
// function. Self provides BindHandler; Value is void for events without a value. A handler with an owner is called only
// while the owner exists, and keeps it alive during the call.
template<class Self, class Value>
class Bindable {
public:
	// Without an owner: for tests, and for handlers that own everything they capture.
	template<class Function>
	Token Bind(Function function) {
		return self().BindHandler(MakeHandler<Value>(std::move(function)), nullptr);
	}

	template<class Owner, class Function>
	Token Bind(Owner* owner, Function function) {
		return self().BindHandler(HandlerOf(owner, std::move(function)), owner);
	}

protected:
	template<class Owner, class Function>
	static std::shared_ptr<EventHandler> HandlerOf(Owner* owner, Function function) {
		if constexpr (std::is_member_function_pointer_v<Function>)
			if constexpr (std::is_invocable_v<Function, Owner*>)
				return MakeHandler<void>([owner, function] { (owner->*function)(); });
			else
				return MakeHandler<Value>([owner, function](const Value& value) { (owner->*function)(value); });
		else
			return MakeHandler<Value>(std::move(function));
	}

private:
	Self& self() { return static_cast<Self&>(*this); }
};

} // namespace velmora

/*
 * Keeps the handlers of an event in a shared list, created by the first Add, and calls them in
 * order. Handlers may bind, unbind or clear while a notification runs: it holds on to the snapshot
 * it started with, and changes go to a copy. A handler finds its list through a weak reference, so
 * a token may outlive the event.
 */
#include "velmora/base/events/EventBindings.h"

#include "velmora/base/events/BoundHandlers.h"

#include <algorithm>
#include <atomic>

namespace velmora {

// Atomic, since the last holder of an event may let go of it on a worker.
static std::atomic<int> boundHandlers = 0;

int BoundHandlerCount() { return boundHandlers; }

// Main thread only, so the reference count is not atomic.
struct HandlerList {
	using Handlers = std::vector<std::shared_ptr<EventHandler>>;

	// Shared with the notifications that started on it.
	struct Snapshot {
		Handlers handlers;
		// One use for the list itself, plus one for each notification still running on it.
		int uses = 1;
	};
	Snapshot* snapshot = new Snapshot;

	HandlerList() = default;
	HandlerList(const HandlerList&) = delete;
	HandlerList& operator=(const HandlerList&) = delete;
	~HandlerList() {
		boundHandlers -= static_cast<int>(snapshot->handlers.size());
		LetGo(snapshot);
	}

	static void LetGo(Snapshot* snapshot) {
		if (--snapshot->uses == 0) delete snapshot;
	}

	// Copies the handlers only while a notification is using them; otherwise they are changed in
	// place.
	Handlers& Changeable() {
		if (snapshot->uses > 1) {
			auto* copy = new Snapshot{snapshot->handlers};
			LetGo(snapshot);
			snapshot = copy;
		}
		return snapshot->handlers;
	}

	void Remove(const EventHandler* handler) {
		const auto& present = snapshot->handlers;
		auto found = std::find_if(present.begin(), present.end(), [&](auto& each) { return each.get() == handler; });
		if (found == present.end()) return;
		// An index survives the copy that Changeable may make; the iterator would still point into
		// the old snapshot.
		auto index = found - present.begin();
		auto& handlers = Changeable();
		// Destroying the handler's captures may run arbitrary code, so it is removed from the list first.
		auto removed = std::move(handlers[index]);
		handlers.erase(handlers.begin() + index);
		--boundHandlers;
	}
};

void EventHandler::Dispose() {
	// The lock keeps the list alive during the removal, even if the handler's captures held the
	// event.
	auto hold = std::exchange(list, {}).lock();
	if (hold) hold->Remove(this);
}

EventBindings::~EventBindings() { Clear(); }

Token EventBindings::Add(std::shared_ptr<EventHandler> handler, Owned* owner) {
	if (!list) list = std::make_shared<HandlerList>();
	handler->list = list;
	if (owner) handler->owner = owner->life();
	list->Changeable().push_back(handler);
	++boundHandlers;
	return handler;
}

void EventBindings::CallHandler(EventHandler& handler, const void* value) {
	if (!handler.owner) return handler.call(handler, value);
	OwnerHold hold(handler.owner);
	if (hold) handler.call(handler, value);
}

void EventBindings::Notify(const void* value) const {
	if (!list || list->snapshot->handlers.empty()) return;
	auto* snapshot = list->snapshot;
	// A handler bound during the loop is first called by the next notification, while one unbound
	// meanwhile still reaches CallHandler.
	++snapshot->uses;
	struct Guard {
		HandlerList::Snapshot* snapshot;
		// Gives the use back even when a handler throws.
		~Guard() { HandlerList::LetGo(snapshot); }
	} guard{snapshot};
	for (const auto& handler : snapshot->handlers) CallHandler(*handler, value);
}

void EventBindings::NotifyOne(const Token& handler, const void* value) {
	CallHandler(static_cast<EventHandler&>(*handler), value);
}

// The member is null before the old list is destroyed, so a destructor that binds again starts a
// new list.
void EventBindings::Clear() { auto dropped = std::exchange(list, nullptr); }

std::size_t EventBindings::count() const { return list ? list->snapshot->handlers.size() : 0; }

} // namespace velmora

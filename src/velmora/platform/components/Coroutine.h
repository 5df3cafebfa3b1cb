#pragma once

#include "velmora/base/Exception.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/tasks/TaskGroups.h"

namespace velmora {

// A task that can be cancelled and queried at any time. It ends once: with a value, an exception or a cancellation.
// Destroying this object does not stop the task.
template<class T>
class Coroutine : public Owned {
public:
	// Starts at once. The routine must pass its token to whatever it awaits. The owner's token cancels it, too.
	using Routine = std::function<Task<T>(CancellationToken token)>;
	explicit Coroutine(const Routine& routine, CancellationToken ownersToken = {})
		: source({std::move(ownersToken)}), wrapped(Until(routine(source.token()), source.token())) {
		wrapped.WhenEnded(WhileAlive(this, [this] {
			finished_.Trigger();
			finished_.Dispose();
		}));
	}

	bool HasValue() const { return wrapped.outcome() == TaskOutcome::Done; }
	// Rethrows the routine's exception. Throws InvalidOperationException while the routine is running.
	T Value() const {
		if (!wrapped.isEnded()) throw InvalidOperationException("The routine has not ended yet");
		return Task<T>(wrapped).result(); // the copy keeps the value available for later calls
	}
	bool IsCancelled() const { return wrapped.outcome() == TaskOutcome::Cancelled; }
	void Cancel() { source.Cancel(); }
	// Raised once, when the routine has ended.
	IEventBinder<>& finished() { return finished_; }

private:
	CancellationSource source;
	const Task<T> wrapped;
	BindableEvent<> finished_;
};

} // namespace velmora

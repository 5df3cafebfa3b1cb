#pragma once

#include "base/Exception.h"
#include "base/events/BindableEvent.h"
#include "base/events/WhileAlive.h"
#include "engine/tasks/TaskGroups.h"

namespace Velmora {

// A task whose outcome can be asked for at any time, and which can be stopped. It ends once: with a value, a failure or
// a cancellation. Letting go of it does not stop the task.
template<class T>
class Coroutine : public Owned {
public:
	// Begins at once. The routine passes the token on to whatever it waits for; the owner's token stops it as well.
	using Routine = std::function<Task<T>(CancellationToken token)>;
	explicit Coroutine(const Routine& routine, CancellationToken ownersToken = {})
		: source({std::move(ownersToken)}), wrapped(Until(routine(source.token()), source.token())) {
		wrapped.WhenEnded(WhileAlive(this, [this] {
			finished_.Trigger();
			finished_.Dispose();
		}));
	}

	bool HasValue() const { return wrapped.outcome() == TaskOutcome::Done; }
	// Throws what ended the routine, or an InvalidOperationException while it runs.
	T Value() const {
		if (!wrapped.isEnded()) throw InvalidOperationException("The routine has not ended yet");
		return Task<T>(wrapped).result(); // a second hold, so that the value stays for others
	}
	bool IsCancelled() const { return wrapped.outcome() == TaskOutcome::Cancelled; }
	void Cancel() { source.Cancel(); }
	// Raised once, when it has ended.
	IEventBinder<>& finished() { return finished_; }

private:
	CancellationSource source;
	const Task<T> wrapped;
	BindableEvent<> finished_;
};

} // namespace Velmora

/*
 * Delivers a completion's outcome on the main thread to the coroutines that await it. Publish
 * moves there if needed, Open stores the outcome and resumes the waits, and await_resume returns
 * or throws accordingly. Cancelling a token ends only the waits that use it, not the completion.
 */
#include "velmora/engine/tasks/Completion.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/tasks/MainThread.h"

#include <algorithm>

namespace velmora {

void CompletionCore::Publish(std::shared_ptr<CompletionCore> self, TaskOutcome outcome, std::exception_ptr failure) {
	if (MainThread::isCurrent()) return Open(outcome, std::move(failure));
	MainThread::Post([self = std::move(self), outcome, failure = std::move(failure)] { self->Open(outcome, failure); });
}

void CompletionCore::Open(TaskOutcome outcome, std::exception_ptr failure) {
	failure_ = std::move(failure);
	outcome_ = outcome;
	// One at a time: a resumed task may end the wait of another.
	while (!waits.empty()) {
		auto* wait = waits.front();
		// Removed first, because resuming may destroy the wait together with its coroutine frame.
		waits.erase(waits.begin());
		wait->Resume(false);
	}
}

bool CompletionWait::await_ready() {
	// An outcome that is already there wins over a cancelled token.
	if (core->outcome() != TaskOutcome::Running) return true;
	cancelled = token.isCancelled();
	return cancelled;
}

bool CompletionWait::Enter(std::coroutine_handle<> handle, TaskRun& run) {
	task = handle;
	if (!run.Admit(*this, run.outsideWaits())) {
		cancelled = true;
		return false;
	}
	core->waits.push_back(this);
	if (!token.canBeCancelled()) return true;

	// Register may run the action at once. The flag makes CancelNow just note it, as the coroutine
	// must not be resumed inside its own await_suspend.
	entering = true;
	self = std::make_shared<CompletionWait*>(this);
	registration = token.Register([self = self] {
		auto cancel = [self] {
			if (*self) (*self)->CancelNow();
		};
		if (MainThread::isCurrent())
			cancel();
		else
			MainThread::Post(cancel);
	});
	entering = false;
	if (!cancelled) return true;
	// Cancelled on another thread since await_ready.
	Leave();
	return false;
}

void CompletionWait::CancelNow() {
	if (entering) {
		cancelled = true;
		return;
	}
	Resume(true);
}

void CompletionWait::await_resume() {
	// A cancel posted by another thread may still be queued; it then finds null instead of a dead
	// wait.
	if (self) *self = nullptr;
	if (registration) registration->Dispose();
	if (cancelled) {
		std::erase(core->waits, this);
		throw Cancelled();
	}
	if (core->outcome() == TaskOutcome::Cancelled) throw Cancelled();
	if (core->failure()) std::rethrow_exception(core->failure());
}

} // namespace velmora

/*
 * Carries a coroutine from the allocation of its frame to its destruction. The constructor counts
 * the task, the end of the body sets the outcome, and Finish then passes control to the waiters.
 * The frame goes when the task has ended and no holder is left, so dropping the handles of a
 * running task does not stop it.
 */
#include "velmora/engine/tasks/Task.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/tasks/MainThread.h"

#include <new>

namespace velmora {

namespace {

int liveTasks = 0;

#if defined(__has_feature)
#if __has_feature(address_sanitizer)
#define CHECK_TASK_FRAMES
#endif
#endif

// Coroutine frames are pooled by size class, except under the address sanitizer, where that would hide a use after
// free.
#ifndef CHECK_TASK_FRAMES
constexpr std::size_t step = 64;
constexpr std::size_t classes = 32;

struct FreeFrame {
	FreeFrame* next;
};
FreeFrame* freeFrames[classes] = {};
#endif

}  // namespace

void* TaskPromise::operator new(std::size_t size) {
#ifndef CHECK_TASK_FRAMES
	// Sizes 1 to 64 give class 0 and 65 to 128 give class 1, each allocated at the full size of
	// its class. Above 2048 bytes nothing is pooled.
	const std::size_t index = (size - 1) / step;
	if (index < classes) {
		if (auto* frame = freeFrames[index]) {
			freeFrames[index] = frame->next;
			return frame;
		}
		return ::operator new((index + 1) * step);
	}
#endif
	return ::operator new(size);
}

void TaskPromise::operator delete(void* frame, std::size_t size) {
#ifndef CHECK_TASK_FRAMES
	const std::size_t index = (size - 1) / step;
	if (index < classes) {
		// The free list is threaded through the unused frames themselves, which are kept for reuse
		// and not returned to the heap.
		freeFrames[index] = new (frame) FreeFrame{freeFrames[index]};
		return;
	}
#endif
	::operator delete(frame, size);
}

int TaskRun::liveTasks() { return velmora::liveTasks; }

TaskPromise::TaskPromise() : run_(&TaskRun::Current()) {
	// Checked before anything is counted, since the destructor does not run when this constructor
	// throws.
	if (!MainThread::isCurrent())
		throw InvalidOperationException("A worker must not start a task: hand it to MainThread::Post");
	run_->Hold();
	++liveTasks;
}

TaskPromise::~TaskPromise() {
	run_->LetGo();
	--liveTasks;
}

void TaskPromise::KeepAlive(const Owned& object) {
	// Empty inside the object's constructor, where no shared_ptr owns it yet.
	owner = object.weak_from_this().lock();
	if (!owner) {
		throw InvalidOperationException("A task was started by an object that nobody holds yet. "
										"Start it after the constructor, and make the object with Make.");
	}
}

void TaskPromise::StartedAt(std::coroutine_handle<> handle, const std::source_location& location) {
	frame = handle;
	where = location;
}

void TaskPromise::unhandled_exception() noexcept {
	try {
		throw;
	} catch (const Cancelled&) {
		// No failure is stored, and Destroy does not log a cancellation.
		outcome_ = TaskOutcome::Cancelled;
	} catch (...) {
		outcome_ = TaskOutcome::Failed;
		failure_ = std::current_exception();
	}
}

void TaskPromise::AddWaiter(TaskWaiter& waiter) {
	// Appended at the end, so that waiters continue in the order in which they came.
	auto** last = &waiters;
	while (*last) last = &(*last)->next;
	*last = &waiter;
}

void TaskPromise::Observe() {
	observed = true;
	if (outcome_ == TaskOutcome::Cancelled) throw Cancelled();
	if (outcome_ == TaskOutcome::Failed) std::rethrow_exception(failure_);
	if (outcome_ == TaskOutcome::Running) throw InvalidOperationException("The task has not ended yet");
}

std::coroutine_handle<> TaskPromise::Finish() noexcept {
	// Ends the task's hold on its object, which may itself keep a handle to the task. The object
	// lives at least until this method returns.
	auto keepAlive = std::move(owner);
	// The usual case is a single awaiting coroutine: resume it by symmetric transfer.
	if (waiters && !waiters->next && waiters->coroutine) return std::exchange(waiters, nullptr)->coroutine;
	// A waiter may drop the last handle, so the promise holds itself during the loop. If nobody
	// else holds it, the LetGo below destroys the frame.
	Hold();
	while (waiters) {
		auto* waiter = std::exchange(waiters, waiters->next);
		if (waiter->coroutine)
			waiter->coroutine.resume();
		else
			waiter->call(*waiter);
	}
	LetGo();
	return std::noop_coroutine();
}

void TaskPromise::LetGo() {
	if (--holders == 0 && outcome_ != TaskOutcome::Running) Destroy();
}

void TaskPromise::Destroy() {
	if (outcome_ == TaskOutcome::Failed && !observed) {
		std::string location = where.function_name();
		location += ", line " + std::to_string(where.line());
		Log::Escaped(failure_, location);
	}
	// The promise is part of the frame, so no member may be touched after this.
	frame.destroy();
}

void AnyTask::WhenEnded(std::function<void()> function) const {
	struct FunctionWaiter : TaskWaiter {
		std::function<void()> function;
	};
	promise->MarkObserved();
	if (isEnded()) return function();
	auto* waiter = new FunctionWaiter;
	waiter->function = std::move(function);
	waiter->call = [](TaskWaiter& self) {
		// The waiter owns itself: it is deleted after its single call, or if that throws.
		std::unique_ptr<FunctionWaiter> waiter(&static_cast<FunctionWaiter&>(self));
		Log::Guard("The function after a task", waiter->function);
	};
	promise->AddWaiter(*waiter);
}

} // namespace velmora

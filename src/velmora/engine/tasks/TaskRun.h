#pragma once

#include "velmora/engine/tasks/Cancellation.h"

#include <coroutine>
#include <cstdint>

namespace velmora {

// The points of a frame at which coroutines resume.
enum class FramePoint { Update, LateUpdate, EndOfFrame };

// A node of an intrusive circular list of waits. Unlinked, it points to itself.
struct WaitLink {
	WaitLink* next = this;
	WaitLink* previous = this;

	WaitLink() = default;
	WaitLink(const WaitLink&) = delete;
	WaitLink& operator=(const WaitLink&) = delete;
	bool alone() const { return next == this; }
	void AddBefore(WaitLink& successor);
	void Leave();
};

// Base class of the awaiters: one suspension of one task. It lives in the coroutine frame while the task is suspended.
class Wait : public WaitLink {
public:
	// Ends the wait, as cancelled or as fulfilled, and resumes the task.
	void Resume(bool asCancelled);

protected:
	Wait() = default;
	~Wait() = default;
	void ThrowIfCancelled() const;

	std::coroutine_handle<> task;
	bool cancelled = false;

	friend class TaskRun;
};

// An awaiter that is polled once per frame, starting at the next occurrence of its frame point.
class FrameWait : public Wait {
public:
	explicit FrameWait(CancellationToken token) : token(std::move(token)) {}

	bool await_ready() {
		cancelled = token.isCancelled();
		return cancelled;
	}
	template<class Promise>
	bool await_suspend(std::coroutine_handle<Promise> handle) {
		return Enter(handle, handle.promise().run());
	}
	void await_resume() const;

protected:
	~FrameWait() = default;
	// Whether the wait is over. The default is the next frame.
	virtual bool IsDue() { return true; }

	FramePoint point = FramePoint::Update;

private:
	bool Enter(std::coroutine_handle<> handle, class TaskRun& run);

	CancellationToken token;
	std::exception_ptr failure;
	std::int64_t examinedAfter = 0;  // number of a frame

	friend class TaskRun;
};

// The coroutine scheduler of one run of the game, from a start to the next restart. It holds the waits of all suspended
// tasks. Ending the run cancels them and refuses new ones, so that no task survives into the next run.
class TaskRun {
public:
	TaskRun() = default;
	TaskRun(const TaskRun&) = delete;
	TaskRun& operator=(const TaskRun&) = delete;

	// Tasks belong to the run that is current when they start.
	static TaskRun& Current();
	// Ends the present run, between two frames, and begins the next one once everything of the old one is torn down.
	static void EndCurrent();
	static void BeginNext();

	// Resumes what is due, in the order in which the waits were registered.
	static void Examine(FramePoint point);

	// False when the run has ended.
	bool Admit(Wait& wait, WaitLink& ring);
	WaitLink& outsideWaits() { return outside; }

	// The number of coroutine frames that exist.
	static int liveTasks();

	void Hold() { ++holders; }
	void LetGo();

private:
	void ExamineOwn(FramePoint point);
	void End();
	void CancelAll(WaitLink& ring);

	WaitLink points[3];
	std::int64_t examined[3] = {}; // in which frame each point came last
	WaitLink outside; // waits that are not polled, such as for a Completion
	int holders = 0;
	int refused = 0;
	bool ended = false;

	friend class FrameWait;
};

} // namespace velmora

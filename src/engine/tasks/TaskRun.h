#pragma once

#include "engine/tasks/Cancellation.h"

#include <coroutine>
#include <cstdint>

// The points of a frame at which tasks go on.
enum class FramePoint { Update, LateUpdate, EndOfFrame };

// A link in a ring of waits. Alone, it is its own ring.
struct WaitLink {
	WaitLink* next = this;
	WaitLink* previous = this;

	WaitLink() = default;
	WaitLink(const WaitLink&) = delete;
	WaitLink& operator=(const WaitLink&) = delete;
	bool alone() const { return next == this; }
	void AddBefore(WaitLink& place);
	void Leave();
};

// One real wait of one task. It lives in the task's frame while the task is suspended.
class Wait : public WaitLink {
public:
	// Ends the wait as cancelled, or as fulfilled, and lets the task go on.
	void Resume(bool asCancelled);

protected:
	Wait() = default;
	~Wait() = default;
	void ThrowIfCancelled() const;

	std::coroutine_handle<> task;
	bool cancelled = false;

	friend class TaskRun;
};

// A wait that is examined once a frame, for the first time when its point comes next.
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

// The waits of all tasks that were started since the game's last start. Ending the run ends them as cancelled, and
// whatever tries to wait afterwards is refused, so that no task reaches into the next start of the game.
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

	// Every coroutine frame that exists.
	static int liveTasks();

	void Hold() { ++holders; }
	void LetGo();

private:
	void ExamineOwn(FramePoint point);
	void End();
	void CancelAll(WaitLink& ring);

	WaitLink points[3];
	std::int64_t examined[3] = {};  // in which frame each point came last
	WaitLink outside;  // waits for something that is no frame
	int holders = 0;
	int refused = 0;
	bool ended = false;

	friend class FrameWait;
};

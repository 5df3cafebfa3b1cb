#include "velmora/engine/tasks/TaskRun.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/Time.h"

#include <cstdio>
#include <cstdlib>

namespace velmora {

void WaitLink::AddBefore(WaitLink& successor) {
	next = &successor;
	previous = successor.previous;
	previous->next = this;
	successor.previous = this;
}

void WaitLink::Leave() {
	previous->next = next;
	next->previous = previous;
	next = previous = this;
}

void Wait::Resume(bool asCancelled) {
	Leave();
	cancelled = asCancelled;
	task.resume();
}

void Wait::ThrowIfCancelled() const {
	if (cancelled) throw Cancelled();
}

void FrameWait::await_resume() const {
	ThrowIfCancelled();
	if (failure) std::rethrow_exception(failure);
}

bool FrameWait::Enter(std::coroutine_handle<> handle, TaskRun& run) {
	task = handle;
	const int index = static_cast<int>(point);
	const auto frame = Clock().frame;
	// The update point begins with the frame; the others of this frame may still come.
	const bool hasCome = point == FramePoint::Update || run.examined[index] == frame;
	examinedAfter = hasCome ? frame : frame - 1;
	if (run.Admit(*this, run.points[index])) return true;
	cancelled = true;
	return false;
}

namespace {

// Replaced at each start of the game.
TaskRun* current = nullptr;

}  // namespace

TaskRun& TaskRun::Current() {
	if (!current) BeginNext();
	return *current;
}

void TaskRun::BeginNext() {
	auto* old = current;
	current = new TaskRun;
	current->Hold();
	if (old) old->LetGo();
}

void TaskRun::EndCurrent() { Current().End(); }

void TaskRun::LetGo() {
	if (--holders == 0) delete this;
}

bool TaskRun::Admit(Wait& wait, WaitLink& ring) {
	if (!ended) {
		wait.AddBefore(ring);
		return true;
	}
	// A loop that catches everything around its wait would never end; better to say so than to hang.
	if (++refused > 100'000) {
		std::fprintf(stderr, "A task goes on waiting although its run has ended: it swallows Cancelled.\n");
		std::abort();
	}
	return false;
}

void TaskRun::Examine(FramePoint point) { Current().ExamineOwn(point); }

void TaskRun::ExamineOwn(FramePoint point) {
	Hold();
	const auto frame = Clock().frame;
	examined[static_cast<int>(point)] = frame;
	WaitLink& ring = points[static_cast<int>(point)];
	// The cursor is a node of the list, so the walk stays valid whatever a resumed task adds or removes.
	WaitLink cursor;
	cursor.AddBefore(*ring.next);
	while (cursor.next != &ring) {
		auto& wait = static_cast<FrameWait&>(*cursor.next);
		// This one and all after it came too late for this frame.
		if (wait.examinedAfter == frame) break;
		cursor.Leave();
		cursor.AddBefore(*wait.next);
		bool asCancelled = wait.token.isCancelled();
		bool due = asCancelled;
		if (!due) {
			try {
				due = wait.IsDue();
			} catch (...) {
				wait.failure = std::current_exception();
				due = true;
			}
		}
		if (due) wait.Resume(asCancelled);
	}
	cursor.Leave();
	LetGo();
}

void TaskRun::CancelAll(WaitLink& ring) {
	while (!ring.alone()) static_cast<Wait&>(*ring.next).Resume(true);
}

void TaskRun::End() {
	Hold();
	ended = true;
	for (auto& ring : points) CancelAll(ring);
	CancelAll(outside);
	LetGo();
}

} // namespace velmora

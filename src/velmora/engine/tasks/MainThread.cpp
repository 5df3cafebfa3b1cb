/*
 * Keeps one locked queue of functions, which any thread may fill and RunPosted empties. Run queues
 * a function that reports back, and blocks its caller until that is done or the queue is closed.
 * PostAfter uses no timer: its work returns to the queue until the clock reaches the due time.
 */
#include "velmora/engine/tasks/MainThread.h"

#include "velmora/base/Exception.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/Log.h"

#include <atomic>
#include <condition_variable>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace velmora {

namespace {

struct Queue {
	std::mutex lock;
	std::condition_variable changed;
	std::vector<std::function<void()>> work;
	// Until Claim is called, the thread that first uses the queue counts as the main thread.
	std::atomic<std::thread::id> mainThread = std::this_thread::get_id();
	bool closed = false;
};

// Never destroyed: workers may still post while the process ends.
Queue& TheQueue() {
	static auto* queue = new Queue;
	return *queue;
}

void PostAt(double dueTime, std::function<void()> work) {
	MainThread::Post([dueTime, work = std::move(work)]() mutable {
		// With a due time of 12.5, a turn at 12.4 queues the work again and one at 12.6 runs it.
		SystemClock::Current().runningTime() < dueTime ? PostAt(dueTime, std::move(work)) : work();
	});
}

}  // namespace

bool MainThread::isCurrent() { return TheQueue().mainThread == std::this_thread::get_id(); }

void MainThread::Claim() {
	auto& queue = TheQueue();
	std::lock_guard guard(queue.lock);
	queue.mainThread = std::this_thread::get_id();
	queue.closed = false;
}

void MainThread::Post(std::function<void()> work) {
	auto& queue = TheQueue();
	std::lock_guard guard(queue.lock);
	queue.work.push_back(std::move(work));
}

void MainThread::PostAfter(double seconds, std::function<void()> work) {
	PostAt(SystemClock::Current().runningTime() + seconds, std::move(work));
}

void MainThread::Run(const std::function<void()>& work) {
	if (isCurrent()) return work();

	struct Call {
		bool done = false;
		std::exception_ptr failure;
	};
	auto call = std::make_shared<Call>();
	auto& queue = TheQueue();
	// The caller blocks until the end, so its function can be captured by reference.
	auto run = [call, &work, &queue] {
		std::exception_ptr failure;
		try {
			work();
		} catch (...) {
			failure = std::current_exception();
		}
		std::lock_guard guard(queue.lock);
		call->failure = failure;
		call->done = true;
		queue.changed.notify_all();
	};
	std::unique_lock guard(queue.lock);
	if (queue.closed) throw Cancelled();
	// Post would lock the same mutex again. Holding it from the check of closed until the wait
	// also keeps Close from slipping in between.
	queue.work.push_back(run);
	queue.changed.wait(guard, [&] { return call->done || queue.closed; });
	if (!call->done) throw Cancelled();
	if (call->failure) std::rethrow_exception(call->failure);
}

void MainThread::RunPosted() {
	auto& queue = TheQueue();
	std::vector<std::function<void()>> due;
	{
		std::lock_guard guard(queue.lock);
		// Work posted by this batch lands in the emptied queue and runs next time; otherwise a
		// delayed post would keep the loop below spinning until it is due.
		due.swap(queue.work);
	}
	for (auto& work : due) {
		Log::Guard("posted work", work);
		work = nullptr;
	}
}

void MainThread::Close() {
	auto& queue = TheQueue();
	// Declared before the guard, so captured objects are destroyed after unlocking and their
	// destructors may post.
	std::vector<std::function<void()>> dropped;
	std::lock_guard guard(queue.lock);
	queue.closed = true;
	dropped.swap(queue.work);
	queue.changed.notify_all();
}

} // namespace velmora

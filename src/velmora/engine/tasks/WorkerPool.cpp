/*
 * Runs queued jobs in order of arrival on threads that are started on demand and then kept waiting
 * for more. One mutex guards the queue, the threads and the counters, but is released while a job
 * runs. Shutdown first waits until the pool is idle, serving the main thread's queue meanwhile,
 * and then joins the threads.
 */
#include "velmora/engine/tasks/WorkerPool.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/tasks/MainThread.h"

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <vector>

namespace velmora {

namespace {

class Pool {
public:
	~Pool() { Stop(); }

	bool isBusy() {
		std::lock_guard guard(lock);
		return !isIdle();
	}

	void WaitUntilIdle(std::chrono::duration<double> limit) {
		std::unique_lock guard(lock);
		becameIdle.wait_for(guard, limit, [this] { return isIdle(); });
	}

	void Start(std::function<void()> job) {
		std::lock_guard guard(lock);
		work.push_back(std::move(job));
		const std::size_t limit = std::max(2u, std::thread::hardware_concurrency());
		// With one idle thread and one queued job no thread is added; a second queued job adds
		// one, up to the limit.
		if (idle < work.size() && threads.size() < limit) threads.emplace_back([this] { Run(); });
		changed.notify_one();
	}

	void Stop() {
		std::vector<std::thread> ending;
		{
			std::lock_guard guard(lock);
			stopping = true;
			ending.swap(threads);
			changed.notify_all();
		}
		// Joined without the lock, which the threads need in order to leave Run.
		for (auto& thread : ending) thread.join();
		std::lock_guard guard(lock);
		stopping = false;
	}

private:
	// A thread just started is not yet counted as idle, so the pool is busy until it reaches its
	// wait.
	bool isIdle() const { return work.empty() && idle >= threads.size(); }

	void Run() {
		std::unique_lock guard(lock);
		while (true) {
			++idle;
			if (isIdle()) becameIdle.notify_all();
			changed.wait(guard, [this] { return stopping || !work.empty(); });
			--idle;
			if (work.empty()) return;
			auto job = std::move(work.front());
			work.pop_front();
			guard.unlock();
			Log::Guard("work on a thread", job);
			// Destroys what the job captured before the lock is taken again.
			job = nullptr;
			guard.lock();
		}
	}

	std::mutex lock;
	std::condition_variable changed;
	std::condition_variable becameIdle;
	std::deque<std::function<void()>> work;
	std::vector<std::thread> threads;
	std::size_t idle = 0;
	bool stopping = false;
};

// The threads serve all runs of the game and end with the process.
Pool& ThePool() {
	static Pool pool;
	return pool;
}

}  // namespace

void WorkerPool::Start(std::function<void()> work) { ThePool().Start(std::move(work)); }

void WorkerPool::Stop() {
	// Work may wait for the main thread, which therefore goes on serving it.
	while (ThePool().isBusy()) {
		MainThread::RunPosted();
		std::this_thread::sleep_for(std::chrono::microseconds(100));
	}
	ThePool().Stop();
	// The last job may have posted after the loop's final pass.
	MainThread::RunPosted();
}

void WorkerPool::WaitUntilIdle(double limit) { ThePool().WaitUntilIdle(std::chrono::duration<double>(limit)); }

} // namespace velmora

/*
 * Worker threads draw job indices from one atomic counter until the list is used up, and failures
 * are gathered into one exception.
 */
#include "Jobs.h"

#include <algorithm>
#include <atomic>
#include <mutex>
#include <string>
#include <thread>

#include "velmora/base/Exception.h"

namespace Content {

void RunJobs(const std::vector<std::function<void()>>& jobs) {
	std::atomic<std::size_t> next = 0;
	std::mutex lock;
	std::string faults;
	const auto work = [&] {
		for (std::size_t job = next++; job < jobs.size(); job = next++) {
			try {
				jobs[job]();
			} catch (const std::exception& fault) {
				const std::scoped_lock hold(lock);
				faults += (faults.empty() ? "" : "\n") + std::string(fault.what());
			}
		}
	};
	{
		// The workers are joined at the end of this scope, so faults is read below without the
		// lock.
		std::vector<std::jthread> workers(
			std::min<std::size_t>(std::max(1u, std::thread::hardware_concurrency()), jobs.size()));
		for (std::jthread& worker : workers) worker = std::jthread(work);
	}
	if (!faults.empty()) throw Exception(faults);
}

} // namespace Content

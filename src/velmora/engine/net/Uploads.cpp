#include "velmora/engine/net/Uploads.h"

#include "velmora/engine/net/Http.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <thread>

namespace velmora {

namespace {

using Time = std::chrono::steady_clock;

constexpr double WorkerLimit = 2; // seconds

} // namespace

void SendLastWork() {
	WorkerPool::WaitUntilIdle(WorkerLimit);
	MainThread::RunPosted();
}

void FinishUploads() {
	SendLastWork();
	for (const auto start = Time::now(); HttpRequest::isAnyUploading() && Time::now() - start < UploadLimit;) {
		std::this_thread::sleep_for(std::chrono::milliseconds(5));
		MainThread::RunPosted();
	}
}

} // namespace velmora

#include "velmora/engine/net/Uploads.h"

#include "velmora/engine/net/Http.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/WorkerPool.h"

#include <chrono>
#include <thread>

namespace velmora {

namespace {

using Time = std::chrono::steady_clock;

constexpr double WorkerLimit = 2; // seconds
// On a slow network, a look at the cloud copy and the publish that follows take some seconds each.
constexpr std::chrono::seconds UploadLimit{10};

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

#include "velmora/platform/core/threading/PlatformThreading.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/phone/NativeRuntime.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/engine/tasks/Waits.h"
#include "velmora/engine/tasks/WorkerPool.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

namespace {

void RunOnMain(const std::shared_ptr<DispatchedWork>& work, const CancellationToken& token) {
	if (token.isCancelled()) return work->Cancel();
	work->Run();
	work->Finish();
}

void RunOnWorker(const std::shared_ptr<DispatchedWork>& work, const CancellationToken& token, bool attach) {
	if (!token.isCancelled()) {
		if (attach) INativeRuntime::Current().AttachThread();
		work->Run();
		if (attach) INativeRuntime::Current().DetachThread();
	}
	MainThread::Post([work, token] { token.isCancelled() ? work->Cancel() : work->Finish(); });
}

std::exception_ptr Failure(const char* message) { return std::make_exception_ptr(ArgumentException(message)); }

} // namespace

void PlatformThreading::SetLogger(std::shared_ptr<IPlatformLogger> logger) {
	this->logger = logger ? logger->WithPrefix("[Threading]") : nullptr;
}

void PlatformThreading::Start(std::shared_ptr<DispatchedWork> work, DispatchOptions options, CancellationToken token) {
	switch (options.threadType) {
	case ThreadType::Main:
		if (options.shouldUseNativeThread && logger)
			logger->LogWarning(
				"A function dispatched to the main thread was flagged to attach to native. Function will not "
				"attach to native but will continue to run on main thread.");
		if (MainThread::isCurrent()) return RunOnMain(work, token);
		return MainThread::Post([work = std::move(work), token = std::move(token)] { RunOnMain(work, token); });
	case ThreadType::Background:
		if (token.isCancelled()) return work->Cancel();
		return WorkerPool::Start([work = std::move(work), token = std::move(token),
									 attach = options.shouldUseNativeThread] { RunOnWorker(work, token, attach); });
	}
	work->Fail(Failure("Invalid thread type."));
}

void PlatformThreading::StartAfter(
	std::int32_t milliseconds, std::shared_ptr<DispatchedWork> work, DispatchOptions options, CancellationToken token) {
	if (milliseconds < 0) return work->Fail(Failure("A delay cannot be negative."));
	if (token.isCancelled()) return work->Cancel();
	const double seconds = milliseconds / 1000.0;
	if (MainThread::isCurrent()) return StartAfterDelay(seconds, std::move(work), options, std::move(token)).Forget();
	MainThread::Post([self = SharedFrom(this), seconds, work = std::move(work), options, token = std::move(token)] {
		// The current frame already counts towards the delay.
		const double left = seconds - Clock().frameTime;
		if (left <= 0)
			self->Start(work, options, token);
		else
			self->StartAfterDelay(left, work, options, token).Forget();
	});
}

Task<> PlatformThreading::StartAfterDelay(
	double seconds, std::shared_ptr<DispatchedWork> work, DispatchOptions options, CancellationToken token) {
	try {
		co_await Delay(seconds, token);
	} catch (const Cancelled&) {
		work->Cancel();
		co_return;
	}
	Start(std::move(work), options, std::move(token));
}

} // namespace velmora

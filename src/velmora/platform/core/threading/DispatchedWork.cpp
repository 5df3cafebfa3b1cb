#include "velmora/platform/core/threading/DispatchedWork.h"

#include "velmora/base/Exception.h"
#include "velmora/engine/Log.h"

namespace velmora {

DispatchedWork::~DispatchedWork() {
	if (failure && !isAwaited) Log::Exception(failure, "dispatched work");
}

void DispatchedWork::Run() noexcept {
	try {
		work();
	} catch (const Cancelled&) {
		isCancelled = true;
	} catch (...) {
		failure = std::current_exception();
	}
	work = nullptr;
}

void DispatchedWork::Finish() {
	if (isCancelled)
		ended.TryCancel();
	else if (failure)
		ended.TryFail(failure);
	else
		ended.TrySet();
}

void DispatchedWork::Fail(std::exception_ptr exception) {
	failure = exception;
	ended.TryFail(std::move(exception));
}

void DispatchedWork::Cancel() {
	failure = nullptr;
	ended.TryCancel();
}

} // namespace velmora

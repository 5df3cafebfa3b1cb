#include "velmora/platform/core/SaveRetry.h"

#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/tasks/Waits.h"

namespace velmora {

namespace {

constexpr double Interval = 30; // seconds

Task<> RunRegularly(std::function<void()> function, CancellationToken token) {
	while (true) {
		co_await Delay(Interval, token);
		function();
	}
}

} // namespace

SaveRetry::SaveRetry(std::function<void()> saveAgain) : saveAgain(std::move(saveAgain)) {
	disposables.Add(AppLifecycle::Current().background().Bind(this, this->saveAgain));
	RunRegularly(this->saveAgain, waiting.token()).Forget();
}

void SaveRetry::Dispose() {
	disposables.Dispose();
	waiting.Cancel();
	saveAgain();
}

} // namespace velmora

#include "velmora/platform/core/RetryTimer.h"

#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/tasks/Waits.h"

namespace velmora {

RetryTimer::RetryTimer(std::function<void()> attempt) : attempt(std::move(attempt)) {
	disposables.Add(AppLifecycle::Current().foreground().Bind(this, &RetryTimer::OnResumed));
}

void RetryTimer::OnFailure(double shortestWaitInSeconds) {
	isWaiting = true;
	AttemptAfter(std::max(nextWait, shortestWaitInSeconds), waiting.Replace()).Forget();
	nextWait = std::min(2 * nextWait, LongestWait);
}

void RetryTimer::OnSuccess() {
	isWaiting = false;
	waiting.Replace();
	nextWait = FirstWait;
}

void RetryTimer::OnResumed() {
	nextWait = FirstWait;
	if (isWaiting) AttemptAfter(0, waiting.Replace()).Forget();
}

Task<> RetryTimer::AttemptAfter(double seconds, CancellationToken token) {
	co_await Delay(seconds, std::move(token));
	isWaiting = false;
	attempt();
}

void RetryTimer::Dispose() {
	disposables.Dispose();
	OnSuccess();
}

} // namespace velmora

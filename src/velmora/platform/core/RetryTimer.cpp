#include "velmora/platform/core/RetryTimer.h"

#include "velmora/engine/Time.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/tasks/Waits.h"

namespace velmora {

RetryTimer::RetryTimer(std::function<void()> attempt)
	: attempt(std::move(attempt)), network(Device::Current().networkAddresses()) {
	disposables.Add(AppLifecycle::Current().foreground().Bind(this, &RetryTimer::OnResumed));
}

void RetryTimer::OnFailure(double shortestWaitInSeconds) {
	// Somebody else has tried meanwhile, and so had a reason to expect a better network, which may still be shaky.
	if (isWaiting) nextWait = FirstWait;
	isWaiting = true;
	earliest = Clock().gameTime + std::min(shortestWaitInSeconds, LongestWait);
	AttemptAfter(nextWait, waiting.Replace()).Forget();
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
	const double end = Clock().gameTime + seconds;
	// A link that comes and goes shortens no wait below the first one.
	co_await Delay(std::max(std::min(seconds, FirstWait), earliest - Clock().gameTime), token);
	while (!NoticeNewNetwork() && Clock().gameTime < end) {
		co_await Delay(std::min(1.0, end - Clock().gameTime), token);
	}
	isWaiting = false;
	attempt();
}

bool RetryTimer::NoticeNewNetwork() {
	const std::string former = std::exchange(network, Device::Current().networkAddresses());
	if (network.empty() || network == former) return false;
	nextWait = FirstWait;
	return true;
}

void RetryTimer::Dispose() {
	disposables.Dispose();
	OnSuccess();
}

} // namespace velmora

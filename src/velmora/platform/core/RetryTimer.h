#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/engine/tasks/Cancellation.h"
#include "velmora/engine/tasks/Task.h"

namespace velmora {

// Repeats what has failed, such as the player's sign-in: with exponential backoff, and as soon as the app resumes or
// the device gets a network or another one, since the services may be reachable by then. Disposing it ends the wait.
class RetryTimer : public Owned, public IDisposable {
public:
	explicit RetryTimer(std::function<void()> attempt);
	void OnFailure(double shortestWaitInSeconds = 0);
	void OnSuccess();
	void Dispose() override;

private:
	static constexpr double FirstWait = 5; // seconds
	static constexpr double LongestWait = 300;

	void OnResumed();
	Task<> AttemptAfter(double seconds, CancellationToken token);
	bool NoticeNewNetwork();

	const std::function<void()> attempt;
	double nextWait = FirstWait;
	double earliest = 0; // game time until which the service has asked for a pause
	std::string network; // the addresses in it; empty while offline
	bool isWaiting = false;
	CancellationSource waiting;
	Disposables disposables;
};

} // namespace velmora

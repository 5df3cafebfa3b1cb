#pragma once

#include "velmora/engine/tasks/TimeLimit.h"
#include "velmora/platform/core/Result.h"

namespace velmora {

// A TimeoutException. If the player is not signed in, it says so, and why.
std::exception_ptr NoResponseWithin(double seconds);

// Awaits a service's call with a timeout in seconds of frame time. Calls that need the player's sign-in wait for it as
// long as the player is offline. After the timeout the result is a failure that says why; the call itself continues.
template<class T>
Task<Result<T>> Within(double seconds, Task<Result<T>> call) {
	if (!co_await EndsWithin(seconds, call)) co_return NoResponseWithin(seconds);
	co_return co_await call;
}

} // namespace velmora

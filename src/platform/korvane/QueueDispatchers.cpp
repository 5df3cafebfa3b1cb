/*
 * Posts each action to the main thread, either bare or wrapped so that its exception ends in the
 * log.
 */
#include "platform/korvane/QueueDispatchers.h"

#include "engine/Log.h"
#include "engine/tasks/MainThread.h"
#include "platform/core/Result.h"

namespace velmora {

void MainQueueDispatcher::Dispatch(std::function<void()> action) {
	if (shouldThrowExceptions) return MainThread::Post(std::move(action));
	// The closure owns the action, because it runs after this call has returned.
	MainThread::Post([action = std::move(action)] {
		try {
			action();
		} catch (const std::exception&) {
			Log::Error(Format("{0}: {1}", ExceptionErrorMessage, TextOf(std::current_exception())));
		}
	});
}

} // namespace velmora

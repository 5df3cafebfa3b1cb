/*
 * Hands each action to the main thread's queue, either bare or wrapped so that a thrown
 * std::exception ends in the log instead of leaving the action.
 */
#include "velmora/platform/korvane/QueueDispatchers.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/tasks/MainThread.h"
#include "velmora/platform/core/Result.h"

namespace velmora {

void MainQueueDispatcher::Dispatch(std::function<void()> action) {
	if (shouldThrowExceptions) return MainThread::Post(std::move(action));
	MainThread::Post([action = std::move(action)] {
		try {
			action();
		} catch (const std::exception&) {
			Log::Error(Format("{0}: {1}", ExceptionErrorMessage, TextOf(std::current_exception())));
		}
	});
}

} // namespace velmora

#include "game/events/GameRestartEvent.h"

#include "game/logging/AppLogger.h"

namespace critters {

void GameRestartEvent::TriggerAfter(const std::exception_ptr& failure) {
	AppLogger::Exception(failure);
	Trigger(RestartReason::Failure);
}

void MustSucceed(Task<> step) {
	constexpr auto watch = [](Task<> step) -> Task<> {
		try {
			co_await std::move(step);
		} catch (const std::exception&) {
			GameRestartEvent::TriggerAfter(std::current_exception());
		}
	};
	watch(std::move(step)).Forget();
}

} // namespace critters

#pragma once

#include "game/events/EventChannel.h"
#include "velmora/base/Enum.h"
#include "velmora/engine/tasks/Task.h"

#include <concepts>

namespace critters {

// All but the first are intended.
ENUM(RestartReason, Failure, AnotherAccount, NewerSave, ClockSetBack, Tournament, Debugging);

// Requests a restart of the game from the last written save.
class GameRestartEvent : public EventChannel<GameRestartEvent, RestartReason> {
public:
	// Logs what has failed.
	static void TriggerAfter(const std::exception_ptr& failure);
};

// For steps without which nothing leads the player on: the start, the way to the next battle, and the battle itself. An
// exception restarts the game.
void MustSucceed(Task<> step);
template<std::invocable Step>
void MustSucceed(Step&& step) {
	try {
		step();
	} catch (const std::exception&) {
		GameRestartEvent::TriggerAfter(std::current_exception());
	}
}

} // namespace critters

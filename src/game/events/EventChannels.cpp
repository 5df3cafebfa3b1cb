#include "game/events/EventChannels.h"

#include "game/events/ViewControllerLeakCheckEvent.h"

#include <vector>

namespace critters {

namespace {

// Made when the first signal needs it, since signals are global.
std::vector<std::function<void()>>& Resets() {
	static std::vector<std::function<void()>> all;
	return all;
}

} // namespace

void EventChannels::Reset(bool quitting) {
	if (!quitting) ViewControllerLeakCheckEvent::Trigger();
	for (const auto& removeHandlers : Resets()) removeHandlers();
}

void EventChannels::WhenReset(std::function<void()> removeHandlers) { Resets().push_back(std::move(removeHandlers)); }

} // namespace critters

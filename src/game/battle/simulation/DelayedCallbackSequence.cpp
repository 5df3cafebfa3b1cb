/*
 * Runs timed callbacks from accumulated step time and drops a timeline when it reports completion.
 */
#include "game/battle/simulation/DelayedCallbackSequence.h"

namespace critters {

void DelayedCallbackSequence::ScheduleCallback(float delay, std::function<void()> callback) {
	scheduledCallbacks.push_back({delay, std::move(callback)});
}

bool DelayedCallbackSequence::Execute(float deltaTime) {
	if (!caster) {
		if (cancelCallback) cancelCallback();
		return true;
	}
	passedTime += deltaTime;
	// One long step can run several: after 0.3 seconds, delays of 0.1 and 0.2 are both due.
	while (next < scheduledCallbacks.size() && passedTime >= scheduledCallbacks[next].deltaTime) {
		// Advancing next before the call keeps a callback from running twice.
		if (const auto callback = std::move(scheduledCallbacks[next++].callback)) callback();
	}
	return next == scheduledCallbacks.size();
}

void DelayedCallbackSequences::Add(DelayedCallbackSequence sequence) {
	if (sequence.scheduled()) sequences.push_back(std::make_unique<DelayedCallbackSequence>(std::move(sequence)));
}

void DelayedCallbackSequences::Execute(float deltaTime) {
	// Going backwards, an erase does not shift the timelines still to visit, and ones added by
	// callbacks wait for the next step. The unique_ptr keeps a running timeline in place if the
	// vector grows.
	for (auto index = std::ssize(sequences); index-- > 0;) {
		if (sequences[static_cast<std::size_t>(index)]->Execute(deltaTime)) sequences.erase(sequences.begin() + index);
	}
}

} // namespace critters

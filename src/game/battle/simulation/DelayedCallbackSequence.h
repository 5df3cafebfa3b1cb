#pragma once

#include "velmora/engine/scene/Ref.h"

#include <functional>
#include <memory>
#include <vector>

namespace critters {

// A timeline of callbacks in gameplay time, for example the steps of a skill: when effects appear and when hits land.
// It belongs to one fighter.
class DelayedCallbackSequence {
public:
	// If the caster is destroyed, cancelCallback runs instead of the remaining callbacks.
	DelayedCallbackSequence(Ref<Entity> caster, std::function<void()> cancelCallback)
		: caster(caster), cancelCallback(std::move(cancelCallback)) {}

	// delay is measured from the start of the timeline. Add callbacks in the order of their delays.
	void ScheduleCallback(float delay, std::function<void()> callback);
	bool scheduled() const { return !scheduledCallbacks.empty(); }
	// Advances the timeline. Returns true when it is complete.
	bool Execute(float deltaTime);

private:
	struct ScheduledCallback {
		float deltaTime;
		std::function<void()> callback;
	};

	Ref<Entity> caster;
	std::function<void()> cancelCallback;
	std::vector<ScheduledCallback> scheduledCallbacks;
	std::size_t next = 0;
	float passedTime = 0;
};

// The running timelines of one owner. Callbacks may add new ones, which start with the next step.
class DelayedCallbackSequences {
public:
	void Add(DelayedCallbackSequence sequence);
	// Advances all timelines, the newest first.
	void Execute(float deltaTime);

private:
	std::vector<std::unique_ptr<DelayedCallbackSequence>> sequences;
};

} // namespace critters

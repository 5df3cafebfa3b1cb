#pragma once

#include "engine/scene/Ref.h"

#include <functional>
#include <memory>
#include <vector>

// A timeline of callbacks in gameplay time that belongs to one fighter: when a skill's effect shows, when its hits
// land.
class DelayedCallbackSequence {
public:
	// The cancel callback runs in place of what remains once the caster is destroyed.
	DelayedCallbackSequence(Ref<Entity> caster, std::function<void()> cancelCallback)
		: caster(caster), cancelCallback(std::move(cancelCallback)) {}

	// The delay counts from the start of the timeline. Callbacks run in the order of these calls.
	void ScheduleCallback(float delay, std::function<void()> callback);
	bool scheduled() const { return !scheduledCallbacks.empty(); }
	// Advances it, and says whether it is complete.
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

// The running timelines of one owner. Callbacks may add further ones, which begin with the next step.
class DelayedCallbackSequences {
public:
	void Add(DelayedCallbackSequence sequence);
	// Newest first.
	void Execute(float deltaTime);

private:
	std::vector<std::unique_ptr<DelayedCallbackSequence>> sequences;
};

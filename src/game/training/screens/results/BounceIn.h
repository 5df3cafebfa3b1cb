#pragma once

#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/scene/Object.h"

#include <vector>

namespace critters {

// The animation with which the parts of a celebration appear: they scale up from zero and overshoot slightly.
struct BounceIn {
	float delayBetweenGroups = 0.2f; // seconds
	float bounceDuration = 0.5f;

	void List(Members& m) { m("delayBetweenGroups", delayBetweenGroups)("bounceDuration", bounceDuration); }

	static void Hide(const std::vector<Ref<Object>>& targets) {
		for (const auto& target : targets) target->transform().SetScale(0);
	}

	// All targets start together. Group number n starts after n delays.
	void Add(Sequence& sequence, const std::vector<Ref<Object>>& targets, int groupNumber = 1) const {
		Hide(targets);
		for (const auto& target : targets) {
			sequence.Insert(delayBetweenGroups * static_cast<float>(groupNumber),
				ScaleTo(*target, 1, bounceDuration).SetEasing(Easing::OutBack));
		}
	}
};

} // namespace critters

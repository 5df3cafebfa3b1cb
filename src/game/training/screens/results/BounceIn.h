#pragma once

#include "engine/motion/Motions.h"
#include "engine/scene/Object.h"

#include <vector>

// How the parts of a celebration appear: from nothing, overshooting a little.
struct BounceIn {
	float delayBetweenGroups = 0.2f; // seconds
	float bounceDuration = 0.5f;

	void List(Members& m) { m("delayBetweenGroups", delayBetweenGroups)("bounceDuration", bounceDuration); }

	static void Hide(const std::vector<Ref<Object>>& targets) {
		for (const auto& target : targets) target->transform().SetScale(0);
	}

	// All targets start together, after the delay of as many groups as their own is behind the start.
	void Add(Sequence& sequence, const std::vector<Ref<Object>>& targets, int groupNumber = 1) const {
		Hide(targets);
		for (const auto& target : targets) {
			sequence.Insert(delayBetweenGroups * static_cast<float>(groupNumber),
				ScaleTo(*target, 1, bounceDuration).SetEasing(Easing::OutBack));
		}
	}
};

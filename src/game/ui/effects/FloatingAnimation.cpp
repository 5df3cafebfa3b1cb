/*
 * Loops a UI element between its height at creation and floatHeight above it.
 */
#include "game/ui/effects/FloatingAnimation.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

void FloatingAnimation::List(Members& m) {
	m("floatHeight", floatHeight)("floatDuration", floatDuration)("easeType", easeType);
}

void FloatingAnimation::OnCreated() { startHeight = object().transform().rectangle()->anchoredPosition().y; }

void FloatingAnimation::StartFloating() {
	// Without this, two loops would move the same element.
	StopFloating();
	Rectangle& rectangle = *object().transform().rectangle();
	const auto floatTo = [&](float height) {
		return MoveAnchoredTo(rectangle, Axis::Y, height, floatDuration).SetEasing(easeType);
	};
	// From y = 100, the defaults rise to 120 and return, 2 seconds each way. Absolute targets
	// prevent drift after a restart midway.
	floatSequence = Sequence().Append(floatTo(startHeight + floatHeight)).Append(floatTo(startHeight)).SetLoops(-1);
}

} // namespace critters

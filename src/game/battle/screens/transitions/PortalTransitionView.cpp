/*
 * Fades the portal image to a target alpha and keeps one current tween, which the next fade
 * replaces.
 */
#include "game/battle/screens/transitions/PortalTransitionView.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

namespace {
constexpr double FadeTime = 1.5;
}

void PortalTransitionView::List(Members& m) { m("portalImage", portalImage); }

Tween PortalTransitionView::FadeGlowTo(float alpha) {
	const Tween fade = FadeTo(*portalImage, alpha, FadeTime);
	// The new tween is stored before the old one is killed, since code that waits for the old one
	// may resume at once.
	std::exchange(portalTween, fade).Kill();
	return fade;
}

} // namespace critters

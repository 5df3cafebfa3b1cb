#include "game/battle/screens/transitions/PortalTransitionView.h"

#include "base/records/Members.h"
#include "engine/motion/ComponentMotions.h"
#include "engine/scene/ReferenceDescriptor.h"

namespace critters {

namespace {
constexpr double FadeTime = 1.5;
}

void PortalTransitionView::List(Members& m) { m("portalImage", portalImage); }

Tween PortalTransitionView::FadeGlowTo(float alpha) {
	const Tween fade = FadeTo(*portalImage, alpha, FadeTime);
	std::exchange(portalTween, fade).Kill();
	return fade;
}

} // namespace critters

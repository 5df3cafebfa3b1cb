#include "game/shell/LoadOverlayView.h"

#include "velmora/base/records/Members.h"
#include "velmora/engine/motion/ComponentMotions.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

namespace {

constexpr double UnnoticedTime = 0.2; // seconds
constexpr double FadeTime = 0.2;
constexpr double TurnTime = 1.2;

} // namespace

void LoadOverlayView::List(Members& m) { m("veil", veil)("spinner", spinner); }

void LoadOverlayView::OnEnabled() {
	veil->SetAlpha(0);
	fade = FadeTo(*veil, 1, FadeTime).SetDelay(UnnoticedTime);
	spinner->transform().SetAngles({});
	spin = TurnTo(*spinner, {0, 0, -360}, TurnTime, Turn::Full).SetEasing(Easing::Linear).SetLoops(-1);
}

void LoadOverlayView::OnDisabled() {
	fade.Kill();
	spin.Kill();
}

} // namespace critters

/*
 * Clips drawing and limits touches to the same rectangle. Without a rectangle it does neither. The
 * clip lines join those already in the painter's state, so nested masks show only their overlap.
 */
#include "velmora/engine/picture/Mask.h"

#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Rectangle.h"

namespace velmora {

bool Mask::Contains(Vector2 screenPoint) const {
	const Rectangle* rectangle = object().transform().rectangle();
	return !rectangle || rectangle->ContainsScreenPoint(screenPoint);
}

void Mask::List(Members& m) { m("showsItself", showsItself_); }

void Mask::Surround(Painter& painter) {
	const Rectangle* rectangle = object().transform().rectangle();
	if (!rectangle) return;
	painter.CutTo(painter.PlaneOf(object().transform()), rectangle->area());
	painter.state.hidesOwn = !showsItself_;
}

} // namespace velmora

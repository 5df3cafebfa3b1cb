/*
 * Holds what drawn components share: their settings, and a hit test against the object's
 * rectangle. An object without a rectangle has an empty area and takes no touches, so derived
 * tests may rely on a rectangle after a hit.
 */
#include "velmora/engine/picture/Graphic.h"

#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Rectangle.h"

namespace velmora {

void Graphic::SetTint(const Color& tint) { tint_ = tint; }

Rect Graphic::area() const {
	const Rectangle* rectangle = object().transform().rectangle();
	return rectangle ? rectangle->area() : Rect();
}

bool Graphic::TakesTouch(Vector2 screenPoint) const {
	if (!takesTouches_ || !isActive()) return false;
	const Rectangle* rectangle = object().transform().rectangle();
	return rectangle && rectangle->ContainsScreenPoint(screenPoint);
}

void Graphic::List(Members& m) { m("tint", tint_)("look", look_)("touches", takesTouches_); }

} // namespace velmora

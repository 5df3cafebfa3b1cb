/*
 * Takes touches wherever its object's rectangle is; an object without a rectangle takes none.
 */
#include "velmora/engine/ui/Touchable.h"

#include "velmora/engine/ui/Rectangle.h"

namespace velmora {

bool Touchable::TakesTouch(Vector2 screenPoint) const {
	const Rectangle* rectangle = object().transform().rectangle();
	return rectangle && rectangle->ContainsScreenPoint(screenPoint);
}

} // namespace velmora

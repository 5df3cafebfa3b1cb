/*
 * Gives what is drawn below its object one common sorting depth, through the painter's state.
 */
#include "velmora/engine/picture/DepthGroup.h"

#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {

void DepthGroup::List(Members& m) { m("nearness", nearness_); }

void DepthGroup::Surround(Painter& painter) {
	if (painter.state.inInterface || !painter.drawsWorld()) return;
	painter.state.hasDepth = true;
	// Farther things are drawn first, so a depth of 10 with a nearness of 0.5 sorts as 9.5, in
	// front.
	painter.state.depth = painter.DepthOf(object().transform()) - nearness_;
}

} // namespace velmora

/*
 * Lists which dimensions are fitted, and requests a new measurement when enabled.
 */
#include "velmora/engine/ui/ContentSize.h"

#include "velmora/engine/ui/Layout.h"

namespace velmora {

void ContentSize::List(Members& m) { m("width", width)("height", height); }

void ContentSize::OnEnabled() { Layout::InvalidateMeasure(*this); }

} // namespace velmora

/*
 * Lists the fields that layout groups share, and drops the rectangle's cached measurements when a
 * group is enabled or disabled.
 */
#include "velmora/engine/ui/LayoutGroup.h"

#include "velmora/engine/ui/Layout.h"

namespace velmora {

void LayoutGroup::List(Members& m) { m("padding", padding)("alignment", alignment)("scaleCounts", scaleCounts); }

void LayoutGroup::InvalidateMeasure() { Layout::InvalidateMeasure(*this); }

void LayoutGroup::OnEnabled() { InvalidateMeasure(); }

void LayoutGroup::OnDisabled() { InvalidateMeasure(); }

} // namespace velmora

/*
 * Both enabling and disabling ask for a new measurement, since Rectangle counts a layout group
 * only while it is enabled.
 */
#include "engine/ui/LayoutGroup.h"

#include "engine/ui/Layout.h"

void LayoutGroup::List(Members& m) { m("padding", padding)("alignment", alignment)("scaleCounts", scaleCounts); }

void LayoutGroup::InvalidateMeasure() { Layout::InvalidateMeasure(*this); }

void LayoutGroup::OnEnabled() { InvalidateMeasure(); }

void LayoutGroup::OnDisabled() { InvalidateMeasure(); }

/*
 * Has the layout measure again whenever a size really changes or the hint is switched on or off;
 * setting an equal size returns early and costs no new measuring.
 */
#include "velmora/engine/ui/SizeHint.h"

#include "velmora/engine/ui/Layout.h"

namespace velmora {

void SizeHint::List(Members& m) { m("minimum", minimum_)("preferred", preferred_); }

void SizeHint::SetMinimum(Vector2 size) {
	if (minimum_ == size) return;
	minimum_ = size;
	Layout::InvalidateMeasure(*this);
}

void SizeHint::SetPreferred(Vector2 size) {
	if (preferred_ == size) return;
	preferred_ = size;
	Layout::InvalidateMeasure(*this);
}

void SizeHint::OnEnabled() { Layout::InvalidateMeasure(*this); }

void SizeHint::OnDisabled() { Layout::InvalidateMeasure(*this); }

} // namespace velmora

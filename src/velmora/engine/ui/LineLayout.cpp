/*
 * Does the arithmetic of a line of children, for either direction. The sums gathered by
 * Measurements::Add go to Divide, whose Division then gives each child its length and Used the
 * total.
 */
#include "velmora/engine/ui/LineLayout.h"

#include <algorithm>

namespace velmora {

void LineLayout::List(Members& m) {
	LayoutGroup::List(m);
	m("spacing", spacing)("fillBreadth", fillBreadth)("shareRoom", shareRoom);
}

void LineLayout::Measurements::Add(float minimum, float preferred, float scale) {
	++count;
	minimumSum += minimum * scale;
	preferredSum += preferred * scale;
}

float LineLayout::Division::Length(float minimum, float preferred, float scale) const {
	// The length is multiplied by the scale later, so the extra room is divided by it here. A
	// scale of 0 gets none.
	return minimum + (preferred - minimum) * share + (scale > 0 ? extra / scale : 0);
}

LineLayout::Division LineLayout::Divide(const Measurements& measurements, float room) const {
	room -= Gaps(measurements.count);
	if (measurements.preferredSum <= room) {
		return {1,
			shareRoom && measurements.count > 0
				? (room - measurements.preferredSum) / static_cast<float>(measurements.count)
				: 0};
	}
	// Past this check the minimum sum is below the room and the preferred sum above it, so the
	// divisor is positive. Minimum 100, preferred 200 and room 150 give a share of 0.5.
	if (measurements.minimumSum >= room) return {0, 0};
	return {(room - measurements.minimumSum) / (measurements.preferredSum - measurements.minimumSum), 0};
}

float LineLayout::Used(const Measurements& measurements, const Division& division) const {
	return measurements.minimumSum + (measurements.preferredSum - measurements.minimumSum) * division.share +
		division.extra * static_cast<float>(measurements.count) + Gaps(measurements.count);
}

float LineLayout::Breadth(float minimum, float preferred, float room) const {
	return std::max(minimum, fillBreadth ? room : std::min(preferred, room));
}

} // namespace velmora

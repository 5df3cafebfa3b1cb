/*
 * Does the arithmetic of a line: Add sums up the children, Divide turns the sums and the room into
 * one Division, and Length applies that to each child. Sums are in units of the line, lengths in
 * those of the child, so scale converts between them.
 */
#include "engine/ui/LineLayout.h"

#include <algorithm>

namespace velmora {

void LineLayout::List(Members& m) {
	LayoutGroup::List(m);
	m("spacing", spacing)("fillBreadth", fillBreadth)("shareRoom", shareRoom);
}

void LineLayout::Measurements::Add(float need, float preferred, float scale) {
	++count;
	needed += need * scale;
	wished += preferred * scale;
}

float LineLayout::Division::Length(float need, float preferred, float scale) const {
	// An extra of 10 at scale 0.5 becomes 20 here and covers 10 on the line. Scale 0 would divide
	// by zero and gets no extra.
	return need + (preferred - need) * share + (scale > 0 ? extra / scale : 0);
}

LineLayout::Division LineLayout::Divide(const Measurements& measurements, float room) const {
	room -= Gaps(measurements.count);
	if (measurements.wished <= room) {
		return {1,
			shareRoom && measurements.count > 0 ? (room - measurements.wished) / static_cast<float>(measurements.count)
												: 0};
	}
	if (measurements.needed >= room) return {0, 0};
	// Here needed < room < wished, so the divisor is positive. Two children with spacing 10,
	// needed 100 and wished 200 in a room of 160: (150 - 100) / 100 gives a share of 0.5.
	return {(room - measurements.needed) / (measurements.wished - measurements.needed), 0};
}

float LineLayout::Used(const Measurements& measurements, const Division& division) const {
	return measurements.needed + (measurements.wished - measurements.needed) * division.share +
		division.extra * static_cast<float>(measurements.count) + Gaps(measurements.count);
}

float LineLayout::Breadth(float need, float preferred, float room) const {
	// The need wins over the room, so a child may stick out of the line.
	return std::max(need, fillBreadth ? room : std::min(preferred, room));
}

} // namespace velmora

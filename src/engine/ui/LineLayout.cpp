#include "engine/ui/LineLayout.h"

#include <algorithm>

void LineLayout::List(Members& m) {
	LayoutGroup::List(m);
	m("spacing", spacing)("fillBreadth", fillBreadth)("shareRoom", shareRoom);
}

void LineLayout::Wishes::Add(float need, float wish, float scale) {
	++count;
	needed += need * scale;
	wished += wish * scale;
}

float LineLayout::Division::Length(float need, float wish, float scale) const {
	return need + (wish - need) * share + (scale > 0 ? extra / scale : 0);
}

LineLayout::Division LineLayout::Divide(const Wishes& wishes, float room) const {
	room -= Gaps(wishes.count);
	if (wishes.wished <= room) {
		return {1, shareRoom && wishes.count > 0 ? (room - wishes.wished) / static_cast<float>(wishes.count) : 0};
	}
	if (wishes.needed >= room) return {0, 0};
	return {(room - wishes.needed) / (wishes.wished - wishes.needed), 0};
}

float LineLayout::Used(const Wishes& wishes, const Division& division) const {
	return wishes.needed + (wishes.wished - wishes.needed) * division.share +
		division.extra * static_cast<float>(wishes.count) + Gaps(wishes.count);
}

float LineLayout::Breadth(float need, float wish, float room) const {
	return std::max(need, fillBreadth ? room : std::min(wish, room));
}

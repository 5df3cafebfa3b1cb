#include "engine/ui/LayoutGroup.h"

#include "engine/ui/Layout.h"

void LayoutGroup::List(Members& m) {
	m("padding", padding)("alignment", alignment)("scaleCounts", scaleCounts);
}

void LayoutGroup::WishChanged() {
	Layout::WishChanged(*this);
}

void LayoutGroup::OnEnabled() {
	WishChanged();
}

void LayoutGroup::OnDisabled() {
	WishChanged();
}

Vector2 LayoutGroup::ScaleOf(const Rectangle& child) const {
	if (!scaleCounts) return {1, 1};
	const Vector3& scale = child.object().place().scale();
	return {std::abs(scale.x), std::abs(scale.y)};
}

/*
 * Derives one side of a size from the other and has the object's rectangle recompute when the
 * ratio changes or the component is enabled.
 */
#include "velmora/engine/ui/Ratio.h"

#include "velmora/engine/ui/Rectangle.h"

namespace velmora {

void Ratio::List(Members& m) { m("ratio", ratio_)("widthFollows", widthFollows); }

void Ratio::SetRatio(float ratio) {
	if (ratio_ == ratio) return;
	ratio_ = ratio;
	if (Rectangle* rectangle = object().transform().rectangle()) rectangle->RatioChanged();
}

Vector2 Ratio::Keep(Vector2 size) const {
	if (ratio_ <= 0) return size;
	// With ratio 2, {100, 30} becomes {60, 30} if the width follows, else {100, 50}.
	return widthFollows ? Vector2{size.y * ratio_, size.y} : Vector2{size.x, size.x / ratio_};
}

void Ratio::OnEnabled() {
	if (Rectangle* rectangle = object().transform().rectangle()) rectangle->RatioChanged();
}

} // namespace velmora

/*
 * Fits an outermost canvas to the screen and passes a canvas's sorting order to the painter's
 * state. CoverScreen saves the rectangle's layout before overwriting it, and OnReparented puts
 * that layout back once another canvas lies above. Until then OnUpdate follows changes of the
 * screen's height.
 */
#include "velmora/engine/picture/Canvas.h"

#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/picture/Screen.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Rectangle.h"

#include <algorithm>

namespace velmora {

void Canvas::SetOrder(int order) { order_ = static_cast<std::int16_t>(std::clamp(order, -32768, 32767)); }

bool Canvas::isOutermost() const {
	const Object* above = object().parent();
	return !above || !Holds(*above);
}

bool Canvas::Holds(const Object& object) { return object.FindInParents<Canvas>(); }

void Canvas::List(Members& m) { m("order", order_)("ownOrder", hasOwnOrder_)("matchWeight", matchWeight_); }

void Canvas::OnEnabled() {
	if (isOutermost()) CoverScreen();
}

void Canvas::OnUpdate() {
	// The height is compared first, so a canvas that already fits needs no walk up the tree.
	if (coveredHeight != Screen::height() && isOutermost()) CoverScreen();
}

void Canvas::OnReparented() {
	if (!ownLayout || isOutermost()) return;
	Rectangle& rectangle = *object().transform().rectangle();
	rectangle.SetAnchors(ownLayout->anchorMin, ownLayout->anchorMax);
	rectangle.SetPivot(ownLayout->pivot);
	rectangle.SetSizeBeyondAnchors(ownLayout->size);
	rectangle.SetAnchoredPosition(ownLayout->position);
	ownLayout.reset();
	// No screen height matches 0, so OnUpdate covers the screen again if the canvas becomes
	// outermost once more.
	coveredHeight = 0;
}

void Canvas::CoverScreen() {
	Rectangle* rectangle = object().transform().rectangle();
	if (!rectangle) rectangle = &object().Add<Rectangle>();
	// Saved on the first call alone: after a change of height the rectangle already has the
	// screen's layout, not its own.
	if (!ownLayout) {
		ownLayout = {rectangle->anchorMin(), rectangle->anchorMax(), rectangle->pivot(), rectangle->sizeBeyondAnchors(),
			rectangle->anchoredPosition()};
	}
	coveredHeight = Screen::height();
	rectangle->SetPivot({0.5f, 0.5f});
	rectangle->SetAnchors({0.5f, 0.5f});
	rectangle->SetSize({Screen::width(), coveredHeight});
	object().transform().SetWorldPosition({Screen::width() / 2, coveredHeight / 2});
}

void Canvas::Surround(Painter& painter) {
	auto& state = painter.state;
	// Without its own order a nested canvas keeps the order and the clipping set above it.
	if (state.inInterface && !hasOwnOrder_) return;
	state.inInterface = true;
	state.order = order_;
	painter.ResetClip();
}

} // namespace velmora

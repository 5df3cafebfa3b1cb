#include "velmora/engine/picture/SceneryStrip.h"

#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/picture/Screen.h"

#include <cmath>

namespace velmora {

namespace {

// Screen units per world unit, at the depth where fights take place.
constexpr float UnitsPerWorldUnit = 228;

// Every battle sets it anew before it shows.
float pan = 0;

} // namespace

void SceneryStrip::SetHorizontalPan(float newPan) { pan = newPan; }

float SceneryStrip::horizontalPan() { return pan; }

void SceneryStrip::List(Members& m) {
	Graphic::List(m);
	m("sprite", sprite_)("speed", speed)("scale", scale)("bottom", bottom)("above", above)("below", below);
}

void SceneryStrip::Surround(Painter& painter) {
	if (painter.state.inInterface) return;
	painter.state.order = Painter::BehindWorld;
	painter.state.hasDepth = true;
	painter.state.depth = 0;
}

void SceneryStrip::Draw(Painter& painter) {
	const ProjectedPlane screen;
	const Rect visible = Screen::visible();
	const float width = sprite_.width() * scale;
	const float height = sprite_.height() * scale;
	const float base = Screen::height() / 2 + bottom;
	if (below.alpha > 0) painter.DrawRectangle(screen, {visible.left, 0, visible.width, base + 1}, below);
	if (above.alpha > 0)
		painter.DrawRectangle(screen, {visible.left, base + height - 1, visible.width, visible.height}, above);
	if (width <= 0) return;
	const float shift = std::fmod(pan * UnitsPerWorldUnit * speed, width);
	float left = std::floor((visible.left + shift) / width) * width - shift;
	// Tiles overlap slightly, or a seam would show between them.
	for (; left < visible.right(); left += width)
		painter.DrawSprite(screen, sprite_, {left, base, width + 0.5f, height}, tint_, look_);
}

} // namespace velmora

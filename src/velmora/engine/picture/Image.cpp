/*
 * Draws a sprite or a plain rectangle, whole or in part, and tests touches against it. Draw
 * computes the picture's area and its projected plane once and hands both to the drawing steps.
 * Radial fills, clipped bars and the shine add clip lines to the painter's state and afterwards
 * put back a copy of it, so nothing drawn later is cut by them.
 */
#include "velmora/engine/picture/Image.h"

#include "velmora/engine/picture/Painter.h"
#include "velmora/engine/picture/SpriteSource.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Rectangle.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace velmora {

void Image::SetFill(Fill fill, bool fromEnd) {
	fill_ = fill;
	fillsFromEnd_ = fromEnd;
}

void Image::SetFillAmount(float amount) { fillAmount_ = std::clamp(amount, 0.0f, 1.0f); }

void Image::CopyFrom(const Image& other) {
	tint_ = other.tint_;
	look_ = other.look_;
	takesTouches_ = other.takesTouches_;
	sprite_ = other.sprite_;
	fill_ = other.fill_;
	fillsFromEnd_ = other.fillsFromEnd_;
	keepsProportions_ = other.keepsProportions_;
	touchesOpaqueOnly_ = other.touchesOpaqueOnly_;
	fillAmount_ = other.fillAmount_;
	shineLocation_ = other.shineLocation_;
	SetEnabled(other.enabled());
}

void Image::List(Members& m) {
	Graphic::List(m);
	m("sprite", sprite_)("keepsProportions", keepsProportions_)("fill", fill_)("fillsFromEnd", fillsFromEnd_);
	m("fillAmount", fillAmount_)("shine", shineLocation_)("touchesOpaqueOnly", touchesOpaqueOnly_);
}

// Without a rectangle it is as large as it was drawn.
Rect Image::PictureArea() const {
	const Rectangle* rectangle = object().transform().rectangle();
	if (rectangle) {
		const Rect area = rectangle->area();
		// An empty area is returned as it is, and without a sprite there are no proportions to
		// keep.
		if (!keepsProportions_ || !sprite_ || area.width <= 0 || area.height <= 0) return area;
		// The smaller ratio makes both sides fit: a sprite of 50 by 50 in an area of 200 by 100
		// gets the scale 2 and is drawn 100 by 100.
		const float scale = std::min(area.width / sprite_.width(), area.height / sprite_.height());
		const Vector2 size = Vector2{sprite_.width(), sprite_.height()} * scale;
		return {area.middle().x - size.x / 2, area.middle().y - size.y / 2, size.x, size.y};
	}
	const Vector2 pivot = sprite_.pivot();
	return {-sprite_.width() * pivot.x, -sprite_.height() * pivot.y, sprite_.width(), sprite_.height()};
}

bool Image::TakesTouch(Vector2 screenPoint) const {
	if (!Graphic::TakesTouch(screenPoint)) return false;
	Vector2 own;
	// The base test succeeds only with a rectangle, so the pointer is not null here. If the point
	// cannot be converted, the hit on the rectangle counts.
	if (!touchesOpaqueOnly_ || !sprite_ || !object().transform().rectangle()->FromScreen(screenPoint, own)) return true;
	const Rect area = PictureArea();
	// The mask is asked with shares of the picture's area, from its lower left corner, not with
	// shares of the rectangle.
	return sprite_.IsOpaque({(own.x - area.left) / area.width, (own.y - area.bottom) / area.height});
}

void Image::Draw(Painter& painter) {
	const Rect area = PictureArea();
	const ProjectedPlane plane = painter.PlaneOf(object().transform());
	if (fill_ == Fill::None || fillAmount_ == 1)
		DrawWhole(painter, plane, area);
	else if (fillAmount_ > 0)
		DrawPart(painter, plane, area);
	// The band crosses the full area, whatever the fill amount.
	if (shineLocation_ > 0 && shineLocation_ < 1) DrawShine(painter, plane, area);
}

void Image::DrawWhole(Painter& painter, const ProjectedPlane& plane, const Rect& area) const {
	// A sprite that has a source but tests false draws nothing; the plain rectangle is for images
	// with no source at all.
	if (sprite_)
		painter.DrawSprite(plane, sprite_, area, tint_, look_);
	else if (!sprite_.source())
		painter.DrawRectangle(plane, area, tint_, look_);
}

void Image::DrawPart(Painter& painter, const ProjectedPlane& plane, const Rect& area) const {
	const auto before = painter.state;
	if (fill_ == Fill::Horizontal || fill_ == Fill::Vertical) {
		Rect part = area;
		if (fill_ == Fill::Horizontal)
			part.width *= fillAmount_;
		else
			part.height *= fillAmount_;
		// The axis that is not filled has a difference of 0, so both lines can run. A width of 200
		// filled to 0.25 from the end leaves 50, moved right by 150.
		if (fillsFromEnd_) {
			part.left += area.width - part.width;
			part.bottom += area.height - part.height;
		}
		// A nine-slice sprite is resized and keeps its round ends; other sprites are clipped.
		if (sprite_ && sprite_.source()->hasBorders()) return DrawWhole(painter, plane, part);
		painter.CutTo(plane, part);
		DrawWhole(painter, plane, area);
		painter.state = before;
		return;
	}

	// A radial fill about the centre. Mirroring the plane reverses its direction.
	const ProjectedPlane clock = plane.Inner(area.middle(), {fill_ == Fill::Clockwise ? 1.0f : -1.0f, 0}, {0, 1});
	const float angle = fillAmount_ * 2 * std::numbers::pi_v<float>;
	// The angle counts from the top: a quarter gives the hand (1, 0), pointing along the x axis of
	// the clock plane.
	const Vector2 hand{std::sin(angle), std::cos(angle)};
	const Vector2 top{0, 1};
	const Vector2 middle;
	// Clip keeps what lies left of a line, so going down from the top keeps the first half of the
	// turn. Up to 0.5 the hand cuts that half further. Beyond it the wedge is no longer convex and
	// cannot be made by clip lines together, so the first half is drawn whole and the rest in a
	// second pass. At 0.75 that pass adds the third quarter.
	painter.Clip(clock, top, middle);
	if (fillAmount_ <= 0.5f) painter.Clip(clock, middle, hand);
	DrawWhole(painter, plane, area);
	painter.state = before;
	if (fillAmount_ <= 0.5f) return;
	painter.Clip(clock, middle, top);
	painter.Clip(clock, middle, hand);
	DrawWhole(painter, plane, area);
	painter.state = before;
}

// A slanted band of light that comes from beyond the left edge and leaves beyond the right one.
void Image::DrawShine(Painter& painter, const ProjectedPlane& plane, const Rect& area) const {
	constexpr Color light{1, 1, 1, 0.55f};
	const float slant = area.height * 0.2f;
	const float half = std::max(12.0f, area.width * 0.08f);
	const float reach = half + slant;
	// At 0 and 1 the slanted band lies just outside the area. With a width of 100 and a height of
	// 50, slant is 10, half is 12 and reach is 22, so the middle travels 144 units from 22 before
	// the left edge.
	const float middle = area.left - reach + (area.width + 2 * reach) * shineLocation_;
	const auto before = painter.state;
	// The left edge runs downwards and the right one upwards, so that the band is on the left of
	// both lines.
	painter.Clip(plane, {middle - half + slant, area.top()}, {middle - half - slant, area.bottom});
	painter.Clip(plane, {middle + half - slant, area.bottom}, {middle + half + slant, area.top()});
	if (sprite_)
		painter.DrawSprite(plane, sprite_, area, light, PaintKind::Flat | PaintKind::Glow);
	else
		painter.DrawRectangle(plane, area, light, Look::Glow);
	painter.state = before;
}

} // namespace velmora

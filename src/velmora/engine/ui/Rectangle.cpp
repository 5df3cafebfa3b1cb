/*
 * Computes a rectangle's size and position from its parent, and measures and arranges it for
 * layout. Setters store a value and invalidate the transform's position; size() resolves it on
 * demand, which runs Follow and refreshes size_ and anchorPoint. Measurements are cached, with -1
 * for unknown, and InvalidateMeasure clears them upwards as far as the topmost layout group, which
 * is then queued with Layout. Sizes go the other way: a group hands them to its children through
 * TakeRoom, and Settle arranges the next group down.
 */
#include "velmora/engine/ui/Rectangle.h"

#include "velmora/engine/ui/ContentSize.h"
#include "velmora/engine/ui/Layout.h"
#include "velmora/engine/ui/LayoutGroup.h"
#include "velmora/engine/ui/Ratio.h"
#include "velmora/engine/ui/SizeHint.h"

#include <algorithm>

namespace velmora {

namespace {

Vector2 Lerp(Vector2 from, Vector2 to, Vector2 share) { return from + (to - from) * share; }

template<class T>
T* Enabled(T* component) {
	return component && component->enabled() ? component : nullptr;
}

}  // namespace

void Rectangle::List(Members& m) { m("anchors", anchors)("pivot", pivot_)("size", sizeBeyondAnchors_); }

// Its neighbours.

const Rectangle::Parts& Rectangle::parts() const {
	const Object& owner = object();
	// The lookup is cached and repeated when the number of components differs from the one
	// remembered.
	if (parts_.components == owner.components().size()) return parts_;
	parts_ = {};
	parts_.components = owner.components().size();
	parts_.group = owner.Find<LayoutGroup>();
	parts_.element = owner.Find<SizeHint>();
	parts_.content = owner.Find<ContentSize>();
	parts_.ratio = owner.Find<Ratio>();
	for (const auto& component : owner.components()) {
		auto* wish = static_cast<IMeasurable*>(component->type().As(*component, CastTo<IMeasurable>()));
		// The first measurable component in the object's order supplies the content size; later
		// ones are ignored.
		if (!wish || parts_.wish) continue;
		parts_.wish = wish;
		parts_.measurable = component.get();
	}
	return parts_;
}

LayoutGroup* Rectangle::group() const { return Enabled(parts().group); }

// The condition runs first, so parts() has brought parts_ up to date before parts_.wish is read.
IMeasurable* Rectangle::wish() const { return Enabled(parts().measurable) ? parts_.wish : nullptr; }

Rectangle* Rectangle::above() const {
	const Object* parent = object().parent();
	return parent ? parent->transform().rectangle() : nullptr;
}

Rectangle* Rectangle::groupAbove() const {
	Rectangle* parent = above();
	return parent && parent->group() ? parent : nullptr;
}

Vector2 Rectangle::anchorArea() const {
	const Rectangle* parent = above();
	// With a parent 200 wide and anchors from 0 to 0.5, the area is 100 wide. With both anchors in
	// one point it is 0.
	return parent ? parent->size() * (anchors.max - anchors.min) : Vector2();
}

// Its own values.

void Rectangle::SetAnchors(Vector2 min, Vector2 max) {
	if (anchors == Anchors{min, max}) return;
	anchors = {min, max};
	object().transform().InvalidatePosition();
}

void Rectangle::SetPivot(Vector2 pivot) {
	if (pivot_ == pivot) return;
	pivot_ = pivot;
	object().transform().InvalidatePosition();
}

void Rectangle::SetAnchoredPosition(Vector2 position) {
	Transform& transform = object().transform();
	if (anchoredPosition_ == position) return;
	anchoredPosition_ = position;
	// With a dirty position, the next Follow picks up the new offset. Otherwise anchorPoint is
	// still valid and the position can be set directly, keeping z.
	if (transform.positionDirty) return;
	transform.position_ = {anchorPoint.x + position.x, anchorPoint.y + position.y, transform.position_.z};
	transform.Changed();
}

Vector2 Rectangle::size() const {
	const Transform& transform = object().transform();
	// Resolving the position goes through Follow, which writes size_ as well, so size_ must not be
	// read before this.
	if (transform.positionDirty) transform.ResolvePosition();
	return size_;
}

// For a size of 150 over an anchor area of 100, the stored value is 50.
void Rectangle::SetSize(Vector2 size) { SetOwnSize(size - anchorArea()); }

void Rectangle::SetWidth(float width) { SetOwnSize({width - anchorArea().x, ownSize().y}); }

void Rectangle::SetHeight(float height) { SetOwnSize({ownSize().x, height - anchorArea().y}); }

void Rectangle::SetSizeBeyondAnchors(Vector2 size) { SetOwnSize(size); }

void Rectangle::SetOwnSize(Vector2 beyondAnchors) {
	// Inside a group, sizeBeyondAnchors_ is the size the group gave and ownSize() the one set
	// here. Both must match for the call to change nothing.
	if (sizeBeyondAnchors_ == beyondAnchors && ownSize() == beyondAnchors) return;
	sizeBeyondAnchors_ = sizeBeforeGroup = beyondAnchors;
	object().transform().InvalidatePosition();
	// A group above has measured this child, so the whole chain must be laid out again. Without
	// one it is enough to drop the cached values, which may rest on the old own size.
	if (groupAbove())
		InvalidateMeasure();
	else
		ClearMeasurements();
}

Vector2 Rectangle::ownSize() const { return grouped ? sizeBeforeGroup : sizeBeyondAnchors_; }

void Rectangle::SetInsets(Vector2 lower, Vector2 upper) {
	SetOwnSize(upper - lower);
	// Lower insets of 10 and upper ones of -10 give a size of -20 beyond the anchors and, with the
	// pivot at 0.5, a position of 10 - 20 * 0.5 = 0: a margin of 10 all round.
	SetAnchoredPosition(lower + (upper - lower) * pivot_);
}

void Rectangle::Stretch() {
	SetAnchors({0, 0}, {1, 1});
	SetInsets({0, 0}, {0, 0});
}

Rect Rectangle::area() const {
	const Vector2 all = size();
	// A size of 100 by 40 with a central pivot gives left -50 and bottom -20.
	return {-all.x * pivot_.x, -all.y * pivot_.y, all.x, all.y};
}

Rect Rectangle::screenArea() const {
	const Rect own = area();
	const Affine3& world = object().transform().world();
	const Vector2 corner = world.Point({own.left, own.bottom}).flat();
	const Vector2 right = world.x.flat() * own.width;
	const Vector2 up = world.y.flat() * own.height;
	// An edge that points left or down moves the minimum corner by its negative part, and the
	// extents add up the absolute values. Turned by 90 degrees, a width w and height h give a box
	// h wide and w high, whose left lies h before the corner.
	const float left = corner.x + std::min(right.x, 0.0f) + std::min(up.x, 0.0f);
	const float bottom = corner.y + std::min(right.y, 0.0f) + std::min(up.y, 0.0f);
	return {left, bottom, std::abs(right.x) + std::abs(up.x), std::abs(right.y) + std::abs(up.y)};
}

bool Rectangle::FromScreen(Vector2 screenPoint, Vector2& own) const {
	const Affine3& world = object().transform().world();
	const Vector2 way = screenPoint - world.origin.flat();
	// The determinant of the two projected axes. At 0 they fall into one line and cannot be
	// inverted; the finite check also rejects values so small that dividing by them overflows.
	// `own` is then left untouched.
	const float room = world.x.x * world.y.y - world.x.y * world.y.x;
	if (room == 0 || !std::isfinite(1 / room)) return false;
	own = {(way.x * world.y.y - way.y * world.y.x) / room, (way.y * world.x.x - way.x * world.x.y) / room};
	return true;
}

bool Rectangle::ContainsScreenPoint(Vector2 screenPoint) const {
	Vector2 own;
	return FromScreen(screenPoint, own) && area().Contains(own);
}

// Following the parent.

Vector3 Rectangle::Follow(const Vector3& before) const {
	const Rectangle* parent = above();
	const Vector2 room = parent ? parent->size() : Vector2();
	// Without a parent rectangle the room is zero, so the stored size is the whole size.
	size_ = room * (anchors.max - anchors.min) + sizeBeyondAnchors_;
	// In a group the size was settled by the group, so the ratio must not alter it again here.
	if (const Ratio* ratio = grouped ? nullptr : Enabled(parts().ratio)) size_ = ratio->Keep(size_);
	// Measured from the parent's pivot. With a parent 200 wide, its pivot at 0.5 and both anchors
	// at 1, this is 200 * (1 - 0.5) = 100, the right edge.
	anchorPoint = parent ? room * (Lerp(anchors.min, anchors.max, pivot_) - parent->pivot_) : Vector2();
	return {anchorPoint.x + anchoredPosition_.x, anchorPoint.y + anchoredPosition_.y, before.z};
}

void Rectangle::ParentChanged() {
	ClearMeasurements();
	// Outside a group, ownSize() has to read the stored size again.
	if (!groupAbove()) grouped = false;
}

void Rectangle::Scaled() {
	Rectangle* parent = groupAbove();
	if (parent && parent->group()->scaleCounts) parent->InvalidateMeasure();
}

void Rectangle::Resized() {
	if (!object().isActive()) return;
	const Parts& own = parts();
	// Inside another group this rectangle is settled by that group's TakeRoom, so just the top of
	// a chain is queued.
	if ((own.group || own.content) && !groupAbove()) Layout::Add(*this);
}

void Rectangle::OnEnabled() { InvalidateMeasure(); }

void Rectangle::OnDisabled() {
	if (Rectangle* parent = groupAbove()) parent->InvalidateMeasure();
}

// Layout.

void Rectangle::ClearMeasurements() { preferredWidth = minWidth = preferredHeight = minHeight = -1; }

void Rectangle::InvalidateMeasure() {
	Rectangle* top = this;
	while (true) {
		// Marks each level on the way up, because a child's size enters the measurements of its
		// group. The flag makes Settle arrange again even where the size comes out the same.
		top->stale = true;
		top->ClearMeasurements();
		Rectangle* parent = top->groupAbove();
		if (!parent) break;
		top = parent;
	}
	top->Resized();
}

void Rectangle::RatioChanged() {
	// Follow applies the ratio to the actual size and the Liked methods apply it to the
	// measurements, so both have to be renewed.
	object().transform().InvalidatePosition();
	InvalidateMeasure();
}

void Rectangle::SettleNow() { Layout::SettleNow(*this); }

float Rectangle::LikedWidth() {
	const SizeHint* element = Enabled(parts().element);
	// A negative hint means that none is given, and the next source is asked; 0 is a valid size.
	if (element && element->preferred().x >= 0) return element->preferred().x;
	const Ratio* ratio = Enabled(parts().ratio);
	if (ratio && ratio->widthFollows) return ratio->Keep(ownSize()).x;
	IMeasurable* content = wish();
	return content ? content->PreferredWidth() : ownSize().x;
}

float Rectangle::LikedHeight(float width) {
	const SizeHint* element = Enabled(parts().element);
	if (element && element->preferred().y >= 0) return element->preferred().y;
	const Ratio* ratio = Enabled(parts().ratio);
	// The height follows from the width alone, so the 0 is not used: width 200 at ratio 2 gives
	// 100.
	if (ratio && !ratio->widthFollows) return ratio->Keep({width, 0}).y;
	IMeasurable* content = wish();
	return content ? content->PreferredHeight(width) : ownSize().y;
}

// A text can shrink, a picture cannot.
float Rectangle::LeastWidth() {
	const SizeHint* element = Enabled(parts().element);
	if (element && element->minimum().x >= 0) return element->minimum().x;
	if (LayoutGroup* own = group()) return own->MinWidth();
	// Content, or a preferred hint without a minimum, may shrink to nothing. With neither, the
	// liked width is also the least.
	if (wish() || (element && element->preferred().x >= 0)) return 0;
	return LikedWidth();
}

float Rectangle::LeastHeight(float width) {
	const SizeHint* element = Enabled(parts().element);
	if (element && element->minimum().y >= 0) return element->minimum().y;
	if (LayoutGroup* own = group()) return own->MinHeight(width);
	if (wish() || (element && element->preferred().y >= 0)) return 0;
	return LikedHeight(width);
}

void Rectangle::TakeRoom(Vector2 corner, Vector2 size, Vector2 scale) {
	// Saved on entering the group only; a later call would overwrite the own size with one the
	// group gave.
	if (!grouped) sizeBeforeGroup = sizeBeyondAnchors_;
	// The corner counts downwards from the group's upper left, positions count upwards. Corner
	// {10, 20}, size {100, 40}, a central pivot and scale 1 give {60, -40}.
	const Vector2 position{corner.x + size.x * pivot_.x * scale.x, -corner.y - size.y * (1 - pivot_.y) * scale.y};
	constexpr Anchors upperLeft{{0, 1}, {0, 1}};
	if (!grouped || sizeBeyondAnchors_ != size || anchors != upperLeft) {
		grouped = true;
		anchors = upperLeft;
		sizeBeyondAnchors_ = size;
		object().transform().InvalidatePosition();
	}
	SetAnchoredPosition(position);
	// The size is final now, so the group inside, if there is one, can arrange its own children.
	Settle();
}

void Rectangle::FitContent() {
	const ContentSize* content = Enabled(parts().content);
	if (!content || !wish() || groupAbove()) return;
	// The width goes first, because the preferred height is measured for the width that results.
	if (content->width) SetWidth(PreferredWidth());
	if (content->height) SetHeight(PreferredHeight(width()));
}

void Rectangle::Settle() {
	const Vector2 now = size();
	if (!stale && now == settledSize) return;
	// Cleared before Arrange, so that an invalidation raised during it stays marked for the next
	// pass.
	stale = false;
	settledSize = now;
	if (LayoutGroup* own = group()) own->Arrange(now);
}

} // namespace velmora

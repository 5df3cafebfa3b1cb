/*
 * Keeps the size and position of an interface element relative to its parent and takes part in
 * layout. Setters store values and cast the place off; size() moors it again before it answers,
 * and Follow derives size and anchor point from the parent. For layout, WishChanged climbs to the
 * outermost group and queues it, while Settle, Arrange and TakeRoom hand sizes down again. While a
 * group decides, sizeBeyondAnchors_ and anchors hold the group's values, and sizeBeforeGroup keeps
 * the element's own size.
 */
#include "engine/ui/Rectangle.h"

#include "engine/ui/ContentSize.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Ratio.h"

#include <algorithm>

namespace {

Vector2 Mix(Vector2 from, Vector2 to, Vector2 share) { return from + (to - from) * share; }

template<class T>
T* Enabled(T* component) {
	return component && component->enabled() ? component : nullptr;
}

}  // namespace

void Rectangle::List(Members& m) { m("anchors", anchors)("pivot", pivot_)("size", sizeBeyondAnchors_); }

// What surrounds it.

const Rectangle::Parts& Rectangle::parts() const {
	const Object& owner = object();
	// The number of components is the key of this cache: once it differs, everything is looked up
	// again. Enabled is not cached, so callers test it each time.
	if (parts_.components == owner.components().size()) return parts_;
	parts_ = {};
	parts_.components = owner.components().size();
	parts_.group = owner.Find<LayoutGroup>();
	parts_.element = owner.Find<LayoutElement>();
	parts_.content = owner.Find<ContentSize>();
	parts_.ratio = owner.Find<Ratio>();
	for (const auto& component : owner.components()) {
		auto* wish = static_cast<ILayoutWish*>(component->type().As(*component, CastTo<ILayoutWish>()));
		// The first component that can answer as ILayoutWish wins; later ones are ignored.
		if (!wish || parts_.wish) continue;
		parts_.wish = wish;
		parts_.wisher = component.get();
	}
	return parts_;
}

LayoutGroup* Rectangle::group() const { return Enabled(parts().group); }

ILayoutWish* Rectangle::wish() const { return Enabled(parts().wisher) ? parts_.wish : nullptr; }

Rectangle* Rectangle::above() const {
	const Object* parent = object().parent();
	return parent ? parent->place().rectangle() : nullptr;
}

Rectangle* Rectangle::groupAbove() const {
	Rectangle* parent = above();
	return parent && parent->group() ? parent : nullptr;
}

Vector2 Rectangle::anchorArea() const {
	const Rectangle* parent = above();
	// A parent 400 wide with anchors from 0.25 to 0.75 gives 200. Without a parent the area is
	// zero, and the size beyond the anchors is the whole size.
	return parent ? parent->size() * (anchors.max - anchors.min) : Vector2();
}

// Its own values.

void Rectangle::SetAnchors(Vector2 min, Vector2 max) {
	if (anchors == Anchors{min, max}) return;
	anchors = {min, max};
	object().place().CastOff();
}

void Rectangle::SetPivot(Vector2 pivot) {
	if (pivot_ == pivot) return;
	pivot_ = pivot;
	object().place().CastOff();
}

void Rectangle::SetAnchoredPosition(Vector2 position) {
	Place& place = object().place();
	if (anchoredPosition_ == position) return;
	anchoredPosition_ = position;
	// While the place is adrift, storing the position is enough, because Follow adds it to a fresh
	// anchorPoint. Otherwise the place is moved directly, and its z stays.
	if (place.adrift) return;
	place.position_ = {anchorPoint.x + position.x, anchorPoint.y + position.y, place.position_.z};
	place.Changed();
}

Vector2 Rectangle::size() const {
	const Place& place = object().place();
	if (place.adrift) place.Moor();
	return size_;
}

void Rectangle::SetSize(Vector2 size) { SetOwnSize(size - anchorArea()); }

void Rectangle::SetWidth(float width) { SetOwnSize({width - anchorArea().x, ownSize().y}); }

void Rectangle::SetHeight(float height) { SetOwnSize({ownSize().x, height - anchorArea().y}); }

void Rectangle::SetSizeBeyondAnchors(Vector2 size) { SetOwnSize(size); }

void Rectangle::SetOwnSize(Vector2 beyondAnchors) {
	// Inside a group the two sizes can differ, so both must match before nothing is to be done.
	if (sizeBeyondAnchors_ == beyondAnchors && ownSize() == beyondAnchors) return;
	sizeBeyondAnchors_ = sizeBeforeGroup = beyondAnchors;
	object().place().CastOff();
	// A group above has to arrange again, since the line before has overwritten the size it gave.
	// Without one, only the remembered answers are outdated.
	if (groupAbove())
		WishChanged();
	else
		ForgetWishes();
}

Vector2 Rectangle::ownSize() const { return grouped ? sizeBeforeGroup : sizeBeyondAnchors_; }

void Rectangle::SetInsets(Vector2 lower, Vector2 upper) {
	SetOwnSize(upper - lower);
	// Insets of 10 and -10 give a size of -20 beyond the anchors and, with the pivot at 0.5, the
	// position 10 - 20 * 0.5 = 0.
	SetAnchoredPosition(lower + (upper - lower) * pivot_);
}

void Rectangle::Stretch() {
	SetAnchors({0, 0}, {1, 1});
	SetInsets({0, 0}, {0, 0});
}

Area Rectangle::area() const {
	const Vector2 all = size();
	// The origin is the pivot: a width of 100 with pivot 0.25 starts at -25.
	return {-all.x * pivot_.x, -all.y * pivot_.y, all.x, all.y};
}

Area Rectangle::screenArea() const {
	const Area own = area();
	const Frame3& world = object().place().world();
	const Vector2 corner = world.Point({own.left, own.bottom}).flat();
	const Vector2 right = world.x.flat() * own.width;
	const Vector2 up = world.y.flat() * own.height;
	// Builds the upright box around a turned or mirrored rectangle. After a quarter turn of 100 by
	// 50, right is (0, 100) and up is (-50, 0), so the box starts 50 left of the corner and
	// measures 50 by 100.
	const float left = corner.x + std::min(right.x, 0.0f) + std::min(up.x, 0.0f);
	const float bottom = corner.y + std::min(right.y, 0.0f) + std::min(up.y, 0.0f);
	return {left, bottom, std::abs(right.x) + std::abs(up.x), std::abs(right.y) + std::abs(up.y)};
}

bool Rectangle::FromScreen(Vector2 screenPoint, Vector2& own) const {
	const Frame3& world = object().place().world();
	const Vector2 way = screenPoint - world.origin.flat();
	// The determinant of the two flattened axes. It is 0 when the rectangle has no area on the
	// screen, and a tiny value whose inverse overflows is refused as well; own is then left
	// unchanged.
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
	size_ = room * (anchors.max - anchors.min) + sizeBeyondAnchors_;
	// Inside a group the ratio must not alter the size that the group has given.
	if (const Ratio* ratio = grouped ? nullptr : Enabled(parts().ratio)) size_ = ratio->Keep(size_);
	// Measured from the parent's pivot: with a parent 400 wide, its pivot at 0.5 and both anchors
	// at 0, the point lies at -200.
	anchorPoint = parent ? room * (Mix(anchors.min, anchors.max, pivot_) - parent->pivot_) : Vector2();
	return {anchorPoint.x + anchoredPosition_.x, anchorPoint.y + anchoredPosition_.y, before.z};
}

void Rectangle::ParentChanged() {
	ForgetWishes();
	if (!groupAbove()) grouped = false;
}

void Rectangle::Scaled() {
	Rectangle* parent = groupAbove();
	if (parent && parent->group()->scaleCounts) parent->WishChanged();
}

void Rectangle::Resized() {
	if (!object().isActive()) return;
	const Parts& own = parts();
	// Under another group, that group hands down the size, so only an outermost rectangle queues
	// itself.
	if ((own.group || own.content) && !groupAbove()) Layout::Add(*this);
}

void Rectangle::OnEnabled() { WishChanged(); }

void Rectangle::OnDisabled() {
	if (Rectangle* parent = groupAbove()) parent->WishChanged();
}

// Layout.

void Rectangle::ForgetWishes() { wishWidth = neededWidth = wishHeight = neededHeight = -1; }

// Climbs as long as the parent has an enabled group. Each level is marked stale, since Settle
// would otherwise stop on the way down at a level whose size stayed the same. For a text in a row
// in a column, all three are marked and only the column is queued.
void Rectangle::WishChanged() {
	Rectangle* top = this;
	while (true) {
		top->stale = true;
		top->ForgetWishes();
		Rectangle* parent = top->groupAbove();
		if (!parent) break;
		top = parent;
	}
	top->Resized();
}

void Rectangle::RatioChanged() {
	// Follow applies the ratio to the size, so the place has to be computed again besides the
	// wishes.
	object().place().CastOff();
	WishChanged();
}

void Rectangle::SettleNow() { Layout::SettleNow(*this); }

// The first that has a say decides: the layout element, the ratio, the content, then the own size.
// A negative preferred value means no say. ownSize is used because the current size may come from
// the group that is asking.
float Rectangle::LikedWidth() {
	const LayoutElement* element = Enabled(parts().element);
	if (element && element->preferred().x >= 0) return element->preferred().x;
	const Ratio* ratio = Enabled(parts().ratio);
	if (ratio && ratio->widthFollows) return ratio->Keep(ownSize()).x;
	ILayoutWish* content = wish();
	return content ? content->WishWidth() : ownSize().x;
}

float Rectangle::LikedHeight(float width) {
	const LayoutElement* element = Enabled(parts().element);
	if (element && element->preferred().y >= 0) return element->preferred().y;
	const Ratio* ratio = Enabled(parts().ratio);
	// The ratio starts from the width offered, not from the own size, so the height fits what the
	// group will give.
	if (ratio && !ratio->widthFollows) return ratio->Keep({width, 0}).y;
	ILayoutWish* content = wish();
	return content ? content->WishHeight(width) : ownSize().y;
}

// A text can give way, a picture cannot.
float Rectangle::LeastWidth() {
	const LayoutElement* element = Enabled(parts().element);
	if (element && element->minimum().x >= 0) return element->minimum().x;
	if (LayoutGroup* own = group()) return own->NeededWidth();
	// A preferred width of 200 without a minimum therefore needs 0 and may shrink to nothing when
	// there is no group here.
	if (wish() || (element && element->preferred().x >= 0)) return 0;
	return LikedWidth();
}

float Rectangle::LeastHeight(float width) {
	const LayoutElement* element = Enabled(parts().element);
	if (element && element->minimum().y >= 0) return element->minimum().y;
	if (LayoutGroup* own = group()) return own->NeededHeight(width);
	if (wish() || (element && element->preferred().y >= 0)) return 0;
	return LikedHeight(width);
}

// The corner counts rightwards and down from the parent's upper left, while y grows upwards.
// Corner (10, 20), size (100, 40), pivot 0.5 and scale 1 give the position (60, -40).
void Rectangle::TakeRoom(Vector2 corner, Vector2 size, Vector2 scale) {
	// Saved only on the first call; later sizeBeyondAnchors_ already holds the group's size.
	if (!grouped) sizeBeforeGroup = sizeBeyondAnchors_;
	const Vector2 position{corner.x + size.x * pivot_.x * scale.x, -corner.y - size.y * (1 - pivot_.y) * scale.y};
	// Equal anchors span no area, so the size beyond them is the full size.
	constexpr Anchors upperLeft{{0, 1}, {0, 1}};
	if (!grouped || sizeBeyondAnchors_ != size || anchors != upperLeft) {
		grouped = true;
		anchors = upperLeft;
		sizeBeyondAnchors_ = size;
		object().place().CastOff();
	}
	SetAnchoredPosition(position);
	Settle();
}

void Rectangle::FitContent() {
	const ContentSize* content = Enabled(parts().content);
	if (!content || !wish() || groupAbove()) return;
	if (content->width) SetWidth(WishWidth());
	// The width must be set first, because the wished height is asked for the resulting width.
	if (content->height) SetHeight(WishHeight(width()));
}

void Rectangle::Settle() {
	const Vector2 now = size();
	if (!stale && now == settledSize) return;
	// Cleared before Arrange, so that a change reported during it marks the rectangle stale again.
	stale = false;
	settledSize = now;
	if (LayoutGroup* own = group()) own->Arrange(now);
}

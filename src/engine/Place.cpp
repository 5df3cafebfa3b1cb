/*
 * Keeps an object's position, rotation and scale relative to its parent and works out its frame in
 * the world when asked. A change only marks this place and those below it as stale; world()
 * calculates anew on the next call. With a Rectangle on the object the position depends on the
 * layout too: CastOff marks the place adrift, and local() then lets the rectangle give the
 * position before using it.
 */
#include "engine/Place.h"

#include "engine/Object.h"
#include "engine/ui/Rectangle.h"

namespace {

// A zero in the divisor leaves that axis undivided: (6, 4, 2) by (2, 0, 1) gives (3, 4, 2).
Vector3 Divided(const Vector3& value, const Vector3& by) {
	return {by.x == 0 ? value.x : value.x / by.x, by.y == 0 ? value.y : value.y / by.y,
		by.z == 0 ? value.z : value.z / by.z};
}

}  // namespace

void Place::SetPosition(const Vector3& wanted) {
	// A sleeping tree has no sizes yet: there it is the anchored position that is written down.
	if (rectangle_ && !object.awake) {
		rectangle_->anchoredPosition_ = wanted.flat();
		position_.z = wanted.z;
		return;
	}
	if (position() == wanted) return;
	position_ = wanted;
	// The rectangle stores its distance from the anchor point: wanted (30, 40) with the anchor at
	// (10, 10) is stored as (20, 30).
	if (rectangle_) rectangle_->anchoredPosition_ = wanted.flat() - rectangle_->anchorPoint;
	Changed();
}

void Place::SetRotation(const Quaternion& rotation) {
	if (rotation_ == rotation) return;
	rotation_ = rotation;
	Changed();
}

void Place::SetScale(const Vector3& scale) {
	if (scale_ == scale) return;
	scale_ = scale;
	Changed();
	if (rectangle_) rectangle_->Scaled();
}

Frame3 Place::local() const {
	if (adrift) Moor();
	if (rotation_ == Quaternion()) {
		return {{scale_.x, 0, 0}, {0, scale_.y, 0}, {0, 0, scale_.z}, position_};
	}
	return {rotation_ * Vector3(scale_.x, 0, 0), rotation_ * Vector3(0, scale_.y, 0),
		rotation_ * Vector3(0, 0, scale_.z), position_};
}

// The parent is brought up to date first, so a place that is not stale has no stale place above
// it. Changed relies on this when it stops early.
const Frame3& Place::world() const {
	if (!stale) return world_;
	stale = false;
	++version_;
	const Object* parent = object.parent();
	world_ = parent ? parent->place().world() * local() : local();
	return world_;
}

void Place::Changed() {
	// Whatever lies below a stale place is stale already.
	if (stale) return;
	stale = true;
	for (Object* child : object.children()) child->place().Changed();
}

void Place::Joined(Component& component) {
	auto* rectangle = static_cast<Rectangle*>(component.type().As(component, CastTo<Rectangle>()));
	if (!rectangle || rectangle_) return;
	rectangle_ = rectangle;
	rectangle->anchoredPosition_ = position_.flat();
	CastOff();
}

void Place::ParentChanged() {
	Changed();
	CastOff();
	if (rectangle_) rectangle_->ParentChanged();
	if (object.parent()) object.parent()->place().ChildrenChanged();
}

void Place::ChildrenChanged() {
	if (rectangle_) rectangle_->WishChanged();
}

void Place::CastOff() {
	if (!rectangle_ || adrift) return;
	// Set before the calls below, so that a way back into CastOff ends at once.
	adrift = true;
	Changed();
	rectangle_->Resized();
	for (Object* child : object.children()) child->place().CastOff();
}

void Place::Moor() const {
	adrift = false;
	position_ = rectangle_->Follow(position_);
}

Quaternion Place::worldRotation() const {
	const Object* parent = object.parent();
	return parent ? parent->place().worldRotation() * rotation_ : rotation_;
}

Vector3 Place::worldScale() const {
	const Object* parent = object.parent();
	return parent ? parent->place().worldScale() * scale_ : scale_;
}

void Place::SetWorldPosition(const Vector3& position) {
	const Object* parent = object.parent();
	if (!parent) return SetPosition(position);
	Frame3 inverse;
	// A parent whose frame has no inverse, such as one scaled to zero, leaves the position as it
	// was.
	if (parent->place().world().Invert(inverse)) SetPosition(inverse.Point(position));
}

void Place::SetWorldRotation(const Quaternion& rotation) {
	const Object* parent = object.parent();
	SetRotation(parent ? parent->place().worldRotation().inverse() * rotation : rotation);
}

void Place::LookAt(const Vector3& point, const Vector3& up) {
	SetWorldRotation(Quaternion::Looking(point - worldPosition(), up));
}

void Place::KeepWorld(const Frame3& before, const Quaternion& rotation, const Vector3& scale) {
	const Object* parent = object.parent();
	SetWorldPosition(before.origin);
	SetWorldRotation(rotation);
	SetScale(parent ? Divided(scale, parent->place().worldScale()) : scale);
}

void Place::CopyFrom(const Place& other) {
	position_ = other.position_;
	// The rectangle's anchored position is what counts for x and y. The copy has no need of a
	// rectangle yet: Joined passes the position on when one is added.
	if (other.rectangle_) {
		position_.x = other.rectangle_->anchoredPosition_.x;
		position_.y = other.rectangle_->anchoredPosition_.y;
	}
	rotation_ = other.rotation_;
	scale_ = other.scale_;
	Changed();
}

/*
 * Holds an object's local values and computes its world matrix only on demand. A change marks the
 * transform and its descendants stale, and the next call of world() rebuilds what it needs,
 * parents first. With a Rectangle the position is lazy too: InvalidatePosition marks it dirty, and
 * ResolvePosition gets it from the rectangle.
 */
#include "velmora/engine/scene/Transform.h"

#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Rectangle.h"

namespace velmora {

namespace {

// A zero divisor leaves the value as it is: 6 by 2 gives 3, and 6 by 0 stays 6.
Vector3 Divided(const Vector3& value, const Vector3& by) {
	return {by.x == 0 ? value.x : value.x / by.x, by.y == 0 ? value.y : value.y / by.y,
		by.z == 0 ? value.z : value.z / by.z};
}

}  // namespace

void Transform::SetPosition(const Vector3& wanted) {
	// A dormant tree has no sizes yet, so there the value is stored as the anchored position.
	if (rectangle_ && !object.awake) {
		rectangle_->anchoredPosition_ = wanted.flat();
		position_.z = wanted.z;
		return;
	}
	// position() resolves a dirty position, so no pending one is left to replace the value stored
	// below.
	if (position() == wanted) return;
	position_ = wanted;
	// Counted from the anchor point: position 150 with the anchor point at 100 gives 50.
	if (rectangle_) rectangle_->anchoredPosition_ = wanted.flat() - rectangle_->anchorPoint;
	Changed();
}

void Transform::SetRotation(const Quaternion& rotation) {
	if (rotation_ == rotation) return;
	rotation_ = rotation;
	Changed();
}

void Transform::SetScale(const Vector3& scale) {
	if (scale_ == scale) return;
	scale_ = scale;
	Changed();
	if (rectangle_) rectangle_->Scaled();
}

Affine3 Transform::local() const {
	if (positionDirty) ResolvePosition();
	if (rotation_ == Quaternion()) {
		return {{scale_.x, 0, 0}, {0, scale_.y, 0}, {0, 0, scale_.z}, position_};
	}
	return {rotation_ * Vector3(scale_.x, 0, 0), rotation_ * Vector3(0, scale_.y, 0),
		rotation_ * Vector3(0, 0, scale_.z), position_};
}

const Affine3& Transform::world() const {
	if (!stale) return world_;
	stale = false;
	++version_;
	const Object* parent = object.parent();
	// The parent is brought up to date first, so a fresh transform has no stale one above it.
	// Changed relies on that when it stops early.
	world_ = parent ? parent->transform().world() * local() : local();
	return world_;
}

void Transform::Changed() {
	// The descendants of a stale transform are stale already.
	if (stale) return;
	stale = true;
	for (Object* child : object.children()) child->transform().Changed();
}

void Transform::Joined(Component& component) {
	auto* rectangle = static_cast<Rectangle*>(component.type().As(component, CastTo<Rectangle>()));
	// Only the first Rectangle counts.
	if (!rectangle || rectangle_) return;
	rectangle_ = rectangle;
	rectangle->anchoredPosition_ = position_.flat();
	InvalidatePosition();
}

void Transform::ParentChanged() {
	Changed();
	InvalidatePosition();
	if (rectangle_) rectangle_->ParentChanged();
	if (object.parent()) object.parent()->transform().ChildrenChanged();
}

void Transform::ChildrenChanged() {
	if (rectangle_) rectangle_->InvalidateMeasure();
}

void Transform::InvalidatePosition() {
	if (!rectangle_ || positionDirty) return;
	// Set before the calls below, so that a call back into this method would return at once.
	positionDirty = true;
	Changed();
	rectangle_->Resized();
	for (Object* child : object.children()) child->transform().InvalidatePosition();
}

void Transform::ResolvePosition() const {
	// Cleared first, so that asking for position() during Follow would not start over.
	positionDirty = false;
	position_ = rectangle_->Follow(position_);
}

Quaternion Transform::worldRotation() const {
	const Object* parent = object.parent();
	return parent ? parent->transform().worldRotation() * rotation_ : rotation_;
}

Vector3 Transform::worldScale() const {
	const Object* parent = object.parent();
	return parent ? parent->transform().worldScale() * scale_ : scale_;
}

void Transform::SetWorldPosition(const Vector3& position) {
	const Object* parent = object.parent();
	if (!parent) return SetPosition(position);
	Affine3 inverse;
	if (parent->transform().world().Invert(inverse)) SetPosition(inverse.Point(position));
}

void Transform::SetWorldRotation(const Quaternion& rotation) {
	const Object* parent = object.parent();
	// World rotation is the parent's times the local one, so the parent's inverse goes on the
	// left.
	SetRotation(parent ? parent->transform().worldRotation().inverse() * rotation : rotation);
}

void Transform::LookAt(const Vector3& point, const Vector3& up) {
	SetWorldRotation(Quaternion::Looking(point - worldPosition(), up));
}

// Converts earlier world values to the present parent. A world scale of 6 under a parent of 2
// becomes 3.
void Transform::KeepWorld(const Affine3& before, const Quaternion& rotation, const Vector3& scale) {
	const Object* parent = object.parent();
	SetWorldPosition(before.origin);
	SetWorldRotation(rotation);
	SetScale(parent ? Divided(scale, parent->transform().worldScale()) : scale);
}

void Transform::CopyFrom(const Transform& other) {
	position_ = other.position_;
	if (other.rectangle_) {
		// Takes the anchored position and not the resolved one, since Joined reads x and y as
		// anchored when a Rectangle is added to the copy.
		position_.x = other.rectangle_->anchoredPosition_.x;
		position_.y = other.rectangle_->anchoredPosition_.y;
	}
	rotation_ = other.rotation_;
	scale_ = other.scale_;
	Changed();
}

} // namespace velmora

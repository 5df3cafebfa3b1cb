#include "engine/Place.h"

#include "engine/Object.h"

namespace {

Vector3 Divided(const Vector3& value, const Vector3& by) {
	return {by.x == 0 ? value.x : value.x / by.x, by.y == 0 ? value.y : value.y / by.y, by.z == 0 ? value.z : value.z / by.z};
}

}  // namespace

void Place::SetPosition(const Vector3& position) {
	if (position_ == position) return;
	position_ = position;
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
}

Frame3 Place::local() const {
	if (rotation_ == Quaternion()) {
		return {{scale_.x, 0, 0}, {0, scale_.y, 0}, {0, 0, scale_.z}, position_};
	}
	return {rotation_ * Vector3(scale_.x, 0, 0), rotation_ * Vector3(0, scale_.y, 0), rotation_ * Vector3(0, 0, scale_.z),
		position_};
}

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
	rotation_ = other.rotation_;
	scale_ = other.scale_;
	Changed();
}

#pragma once

#include "engine/math/Geometry.h"

class Component;
class Object;
class Rectangle;

// Where an object is, how it is turned and how large it is, relative to its parent and in the world. For the interface,
// the world is the screen: 1080 units wide, origin at the bottom left. There the object's rectangle says where it is,
// and its position follows the parent's rectangle.
class Transform {
public:
	explicit Transform(Object& object) : object(object) {}
	Transform(const Transform&) = delete;

	const Vector3& position() const {
		if (positionDirty) ResolvePosition();
		return position_;
	}
	const Quaternion& rotation() const { return rotation_; }
	const Vector3& scale() const { return scale_; }
	Vector3 angles() const { return rotation_.angles(); }
	void SetPosition(const Vector3& position);
	void SetRotation(const Quaternion& rotation);
	void SetAngles(const Vector3& degrees) { SetRotation(Quaternion::FromAngles(degrees)); }
	void SetScale(const Vector3& scale);
	void SetScale(float scale) { SetScale(Vector3(scale, scale, scale)); }

	Vector3 worldPosition() const { return world().origin; }
	Quaternion worldRotation() const;
	// Own scale times all above.
	Vector3 worldScale() const;
	// Under a parent of scale 0 a world position cannot be reached, and the place stays as it is.
	void SetWorldPosition(const Vector3& position);
	void SetWorldRotation(const Quaternion& rotation);
	void LookAt(const Vector3& point, const Vector3& up = {0, 1, 0});

	// Own axes and origin as the world sees them.
	const Affine3& world() const;
	// Counts up whenever the place in the world changes.
	unsigned version() const {
		world();
		return version_;
	}

	// The rectangle of an object of the interface; null in the world.
	Rectangle* rectangle() const { return rectangle_; }

	void CopyFrom(const Transform& other);

private:
	friend class Object;
	friend class Rectangle;

	Affine3 local() const;
	void Changed();
	void Joined(Component& component);
	void ParentChanged();
	void ChildrenChanged();
	// What the rectangle follows has changed.
	void InvalidatePosition();
	void ResolvePosition() const;
	void KeepWorld(const Affine3& before, const Quaternion& rotation, const Vector3& scale);

	Object& object;
	Rectangle* rectangle_ = nullptr;
	mutable Vector3 position_;
	Quaternion rotation_;
	Vector3 scale_{1, 1, 1};
	mutable Affine3 world_;
	mutable unsigned version_ = 0;
	mutable bool stale = true;
	// The position has to be taken from the rectangle anew; so do all positions of rectangles directly below.
	mutable bool positionDirty = false;
};

#pragma once

#include "velmora/engine/math/Geometry.h"

namespace velmora {

class Component;
class Object;
class Rectangle;

// An object's position, rotation and scale, relative to its parent and in world space. The world matrix is cached
// behind a dirty flag. For the interface, world space is the screen: 1080 units wide, origin at the bottom left. There
// the position comes from the object's Rectangle, and follows the parent's.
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
	// The product of its own scale and its ancestors'.
	Vector3 worldScale() const;
	// Does nothing under a parent of scale 0, whose matrix has no inverse.
	void SetWorldPosition(const Vector3& position);
	void SetWorldRotation(const Quaternion& rotation);
	void LookAt(const Vector3& point, const Vector3& up = {0, 1, 0});

	// The local-to-world matrix.
	const Affine3& world() const;
	// Incremented whenever the world matrix is recomputed.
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
	// Called when the rectangle's anchors, size or parent have changed.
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
	// The position must be recomputed from the rectangle. The child rectangles are then dirty too.
	mutable bool positionDirty = false;
};

} // namespace velmora

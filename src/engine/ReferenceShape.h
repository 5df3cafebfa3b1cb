#pragma once

#include "engine/Component.h"

// How records and components hold references into the scene: by the name of an object in the same template. What the
// shape of a Ref says beyond its text form.
struct ReferenceShape {
	// The component class or interface that it wants; null when it refers to an object.
	const ComponentType::Cast& (*cast)();

	// Null when the shape is no reference.
	static const ReferenceShape* Of(const Shape& shape);
	static constexpr char expected[] = "the name of an object";
};

template<class T>
struct ShapeOf<Ref<T>> {
	static constexpr ReferenceShape reference{[]() -> const ComponentType::Cast& { return CastTo<T>(); }};
	static constexpr Shape shape = CustomShape<Ref<T>>(nullptr, nullptr, ReferenceShape::expected, &reference);
};

template<>
struct ShapeOf<Ref<Object>> {
	static constexpr ReferenceShape reference{nullptr};
	static constexpr Shape shape = CustomShape<Ref<Object>>(nullptr, nullptr, ReferenceShape::expected, &reference);
};

inline const ReferenceShape* ReferenceShape::Of(const Shape& shape) {
	return shape.expected == expected ? static_cast<const ReferenceShape*>(shape.extension) : nullptr;
}

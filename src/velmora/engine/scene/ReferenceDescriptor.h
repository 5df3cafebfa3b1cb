#pragma once

#include "velmora/engine/scene/Component.h"

namespace velmora {

// What the TypeDescriptor of a Ref carries as its extension. Templates set a reference by the name of an object in the
// same template, and this says what to look for on that object.
struct ReferenceDescriptor {
	// The component class or interface that it wants; null when it refers to an object.
	const ComponentType::Cast& (*cast)();

	// Null when the descriptor is not that of a Ref.
	static const ReferenceDescriptor* Of(const TypeDescriptor& descriptor);
	static constexpr char expected[] = "the name of an object";
};

template<class T>
struct DescriptorOf<Ref<T>> {
	static constexpr ReferenceDescriptor reference{[]() -> const ComponentType::Cast& { return CastTo<T>(); }};
	static constexpr TypeDescriptor descriptor = CustomDescriptor<Ref<T>>(
		nullptr, nullptr, ReferenceDescriptor::expected, &reference);
};

template<>
struct DescriptorOf<Ref<Object>> {
	static constexpr ReferenceDescriptor reference{nullptr};
	static constexpr TypeDescriptor descriptor = CustomDescriptor<Ref<Object>>(
		nullptr, nullptr, ReferenceDescriptor::expected, &reference);
};

inline const ReferenceDescriptor* ReferenceDescriptor::Of(const TypeDescriptor& descriptor) {
	return descriptor.expected == expected ? static_cast<const ReferenceDescriptor*>(descriptor.extension) : nullptr;
}

} // namespace velmora

#pragma once

#include "velmora/base/records/TypeDescriptor.h"
#include "velmora/base/text/TypeNames.h"

#include <memory>
#include <string_view>

namespace critters {

class IStorage;

// The type information of a storage class. There is exactly one object for each class, so they are compared by address.
struct StorageType {
	std::string_view name; // used in saves
	std::shared_ptr<IStorage> (*create)();
	const TypeDescriptor& descriptor;
	const void* (*record)(const IStorage& storage); // the object that the descriptor refers to
};

// Throws InvalidOperationException for a storage of another type.
void CheckStorageType(const IStorage& storage, const StorageType& expected);

template<class T>
inline constexpr StorageType StorageTypeOf{
	.name = NameOfType<T>().shortName,
	.create = []() -> std::shared_ptr<IStorage> { return std::make_shared<T>(); },
	.descriptor = DescriptorOf<T>::descriptor,
	.record = [](const IStorage& storage) -> const void* { return static_cast<const T*>(&storage); },
};

} // namespace critters

#pragma once

#include "base/records/TypeDescriptor.h"
#include "base/text/TypeNames.h"

#include <memory>
#include <string_view>

class IStorage;

// What the save record needs to know of a class of storages. There is one for each, so addresses tell them apart.
struct StorageType {
	std::string_view name; // as it stands in saves
	std::shared_ptr<IStorage> (*create)();
	const TypeDescriptor& descriptor;
	const void* (*record)(const IStorage& storage); // the storage as its descriptor sees it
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

/*
 * Compares addresses instead of names; BaseStorage::CopyFrom relies on the exception to stop
 * before its static_cast.
 */
#include "game/save/StorageType.h"

#include "base/Exception.h"
#include "game/save/IStorage.h"

namespace critters {

void CheckStorageType(const IStorage& storage, const StorageType& expected) {
	if (&storage.type() != &expected) throw InvalidOperationException("Source is not " + std::string(expected.name));
}

} // namespace critters

/*
 * Rejects a storage of the wrong class by comparing the addresses of the type objects, not their
 * names.
 */
#include "game/save/storages/StorageType.h"

#include "game/save/storages/IStorage.h"
#include "velmora/base/Exception.h"

namespace critters {

void CheckStorageType(const IStorage& storage, const StorageType& expected) {
	if (&storage.type() != &expected) throw InvalidOperationException("Source is not " + std::string(expected.name));
}

} // namespace critters

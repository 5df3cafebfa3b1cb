#pragma once

#include "game/save/SaveData.h"

#include <vector>

namespace critters {

// An immutable copy of the save at one moment. Taking it is the only work for the main thread when saving; worker
// threads convert it back to a SaveData. It may be used by several threads.
class SaveSnapshot {
public:
	explicit SaveSnapshot(const SaveData& save);
	SaveData ToSave() const;

private:
	const SaveHeader header;
	std::vector<const StorageType*> types;
	std::string storages; // serialized in the order of types
};

} // namespace critters

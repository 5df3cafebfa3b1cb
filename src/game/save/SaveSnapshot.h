#pragma once

#include "game/save/SaveData.h"

#include <vector>

// A save as it stood at one moment. Taking it is all that a write costs the main thread; workers make saves from it,
// and may all use the same one.
class SaveSnapshot {
public:
	explicit SaveSnapshot(const SaveData& save);
	SaveData ToSave() const;

private:
	const SaveHeader header;
	std::vector<const StorageType*> types;
	std::string storages; // packed, in the order of their types
};

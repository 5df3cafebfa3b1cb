#pragma once

#include "game/save/SaveData.h"

#include <vector>

// A save as it stood at one moment. Taking it is all that a write costs the main thread; workers make saves from it, and
// may all use the same one.
class SaveSnapshot {
public:
	explicit SaveSnapshot(const SaveData& save);
	SaveData ToSave() const;

private:
	struct PackedStorage {
		const StorageType* type;
		std::string bytes; // none for a missing storage
	};

	SaveHeader header;
	std::vector<PackedStorage> storages;
};

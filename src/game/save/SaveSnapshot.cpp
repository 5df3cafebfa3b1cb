#include "game/save/SaveSnapshot.h"

#include "game/save/storages/PlayerStorage.h"
#include "velmora/base/records/RecordPack.h"

namespace critters {

SaveSnapshot::SaveSnapshot(const SaveData& save) : header(save.header()) {
	// Enough for the save of a long game. Unused memory costs nothing.
	storages.reserve(4 << 20);
	for (const auto& [type, storage] : save.storages()) {
		std::shared_ptr<IStorage> present = storage ? storage : type->create();
		// Copying a PlayerStorage reads the game's clock, which is not allowed on worker threads. So it is copied
		// here.
		if (type == &StorageTypeOf<PlayerStorage>) present = present->Clone();
		types.push_back(type);
		PackValue(type->descriptor, type->record(*present), storages);
	}
}

SaveData SaveSnapshot::ToSave() const {
	SaveData save;
	save.header() = header;
	std::string_view rest = storages;
	for (const StorageType* type : types) {
		const std::shared_ptr<IStorage> storage = type->create();
		UnpackValue(type->descriptor, const_cast<void*>(type->record(*storage)), rest);
		save.Set(*type, storage);
	}
	return save;
}

} // namespace critters

#include "game/save/SaveSnapshot.h"

#include "base/RecordPack.h"

SaveSnapshot::SaveSnapshot(const SaveData& save) : header(save.header()) {
	for (const auto& [type, storage] : save.storages()) {
		std::string& bytes = storages.emplace_back(type).bytes;
		if (storage) PackValue(type->shape, type->record(*storage), bytes);
	}
}

SaveData SaveSnapshot::ToSave() const {
	SaveData save;
	save.header() = header;
	for (const PackedStorage& packed : storages) {
		std::shared_ptr<IStorage> storage = packed.type->create();
		if (!packed.bytes.empty()) {
			UnpackValue(packed.type->shape, const_cast<void*>(packed.type->record(*storage)), packed.bytes);
		}
		// Some storages leave things out when they are copied.
		save.Set(*packed.type, storage->Clone());
	}
	return save;
}

#include "game/save/SaveData.h"

#include "game/logging/AppLogger.h"
#include "game/save/storages/ObjectCopyHelper.h"
#include "game/save/storages/StorageConfig.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/base/records/Record.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/device/Files.h"

#include <algorithm>
#include <filesystem>
#include <utility>

namespace critters {

namespace {

// The JSON form of a save.
struct SaveText : SaveHeader {
	OrderedMap<std::string, std::string> storages;

	void List(Members& m) {
		m("Storages", storages)("ApplicationVersion", applicationVersion)("SchemaVersion", schemaVersion);
		m("AccountId", accountId)("DeviceId", deviceId)("Timestamp", timestamp);
		m("Writes", writes).OmitEmpty()("NewGames", newGames).OmitDefault();
		m("CloudVersion", cloudVersion).OmitDefault()("UnsharedWrites", unsharedWrites).OmitDefault();
		m("AwaitsCloudComparison", awaitsCloudComparison).OmitDefault()("HasLostStorage", hasLostStorage).OmitDefault();
	}
};

std::shared_ptr<IStorage> ReadStorage(const StorageType& type, const std::string& text) {
	if (text == "null") return nullptr;
	std::shared_ptr<IStorage> storage = type.create();
	ReadJsonText(type.descriptor, const_cast<void*>(type.record(*storage)), text);
	return storage;
}

} // namespace

// Hashed, so that the folder's path does not reach the cloud.
std::string SaveHeader::Writer() {
	const std::string folder = std::filesystem::absolute(Folders::Current().persistent);
	return ToLower(Sha256Hex(Device::Current().deviceId + folder).substr(0, 32));
}

void SaveHeader::CompleteWrites() {
	// The copy that they left of a deleted account has no time either.
	const bool isOld = writes.empty() && (timestamp != 0 || newGames != 0);
	if (isOld) writes.Set(deviceId.value_or(""), std::max<std::int64_t>(timestamp, 1));
}

void SaveHeader::MoveTo(const std::string& device) {
	const std::string former = std::exchange(deviceId, device).value_or("");
	if (former == device) return;
	const std::int64_t moved = std::min(unsharedWrites, writes.ValueOr(former, 0));
	if (moved == 0) return;
	writes[former] -= moved;
	writes[device] += moved;
}

void SaveHeader::Stamp(std::int64_t now, bool isPlayed) {
	// The device is entered in any case, so that the save does not look like one of an older version.
	writes[deviceId.value_or("")] += isPlayed;
	unsharedWrites += isPlayed;
	timestamp = now;
}

void SaveHeader::Succeed(const SaveHeader& other) {
	for (const auto& [device, count] : other.writes) {
		// No number may count two different writes. What only this device knows of comes after all others.
		const std::int64_t shared = SharedWrites(device);
		writes[device] += std::max(shared, count) - shared;
	}
	newGames = std::max(newGames, other.newGames);
}

std::int64_t SaveHeader::SharedWrites(const std::string& device) const {
	const std::int64_t count = writes.ValueOr(device, 0);
	return device == deviceId ? std::max<std::int64_t>(0, count - unsharedWrites) : count;
}

const std::shared_ptr<IStorage>& SaveData::GetOrCreateStorage(const StorageType& type) {
	std::shared_ptr<IStorage>& storage = storages_[&type];
	if (!storage) storage = type.create();
	CheckStorageType(*storage, type);
	return storage;
}

void SaveData::CopyFrom(const SaveData& source) {
	header() = source.header();
	for (const auto& [type, storage] : source.storages_) {
		std::shared_ptr<IStorage>& target = storages_[type];
		if (storage)
			ObjectCopyHelper::CopyOrClone(target, storage);
		else if (!target)
			target = type->create();
	}
}

SaveData SaveData::Clone() const {
	SaveData clone;
	clone.CopyFrom(*this);
	return clone;
}

void SaveData::Wipe() {
	for (auto& [type, storage] : storages_) {
		storage = type->create();
	}
}

void SaveData::PrepareForCloud() {
	Storages kept;
	for (const auto& [type, storage] : storages_) {
		std::shared_ptr<IStorage> present = storage ? storage : type->create();
		if (present->saveOnCloud()) kept.Set(type, std::move(present));
	}
	storages_ = std::move(kept);
	cloudVersion = unsharedWrites = 0;
	awaitsCloudComparison = hasLostStorage = false;
}

std::string SaveData::ToJson() const {
	SaveText text{header(), {}};
	for (const auto& [type, storage] : storages_) {
		text.storages.Set(
			type->name, storage ? WriteValue(type->descriptor, type->record(*storage), JsonStyle::Compact) : "null");
	}
	return velmora::ToJson(text);
}

SaveData SaveData::FromJson(std::string_view json) {
	const JsonValue parsed = JsonValue::Parse(json);
	if (!parsed.IsObject()) throw JsonException("a save is an object");
	const auto text = velmora::FromJson<SaveText>(parsed);
	SaveData save;
	save.header() = text;
	for (const StorageType* type : StorageConfig::Types()) {
		const std::string* storage = text.storages.Find(type->name);
		try {
			save.storages_.Set(type, storage ? ReadStorage(*type, *storage) : nullptr);
		} catch (const std::exception&) {
			AppLogger::Exception(std::current_exception());
			save.isDamaged_ = save.hasLostStorage = true;
		}
	}
	return save;
}

} // namespace critters

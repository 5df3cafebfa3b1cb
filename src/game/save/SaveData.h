#pragma once

#include "base/collections/OrderedMap.h"
#include "game/save/IStorage.h"
#include "game/save/StorageType.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// Who last wrote a save, and when.
struct SaveHeader {
	std::string applicationVersion = "0.0.0"; // that last migrated this save
	std::string schemaVersion = "0.0.0";
	std::optional<std::string> accountId = {}; // for which it was last written
	std::optional<std::string> deviceId = {};  // that last wrote it
	std::int64_t timestamp = 0;                // of the last write, in seconds since 1970

	// What only this device knows of the save's history. CloudSyncResolver needs it; the cloud copy goes without.
	bool awaitsCloudComparison = false;     // it began here, and the cloud may hold the player's real progress
	bool hasLostStorage = false;            // one could not be read and began anew, since the last comparison
	std::int64_t timestampBeforeRewind = 0; // the latest time it bore before the clock was set back

	// For a write at that time.
	void Stamp(std::int64_t now);
};

// The player's whole persistent state: one storage of each type under a small header. The persistence service owns the
// live one; everybody else keeps a copy of their own, which shares no storage with it.
class SaveData : public SaveHeader {
public:
	using Storages = OrderedMap<const StorageType*, std::shared_ptr<IStorage>>;

	SaveData() = default;
	SaveData(SaveData&&) = default;
	SaveData& operator=(SaveData&&) = default;

	SaveHeader& header() { return *this; }
	const SaveHeader& header() const { return *this; }

	// Made when there is none.
	template<class T>
	std::shared_ptr<T> Get() {
		return std::static_pointer_cast<T>(GetOrCreateStorage(StorageTypeOf<T>));
	}
	const std::shared_ptr<IStorage>& GetOrCreateStorage(const StorageType& type);
	template<class T>
	void Set(std::shared_ptr<T> storage) {
		Set(StorageTypeOf<T>, std::move(storage));
	}
	void Set(const StorageType& type, std::shared_ptr<IStorage> storage) { storages_.Set(&type, std::move(storage)); }
	template<class T>
	bool HasStorage() const {
		return storages_.Contains(&StorageTypeOf<T>);
	}
	template<class T>
	void Remove() {
		storages_.Remove(&StorageTypeOf<T>);
	}
	// A storage may be null, which counts as missing.
	const Storages& storages() const { return storages_; }

	// Overwrites this save's storages in place, so that whoever holds them sees the new contents. Storages that the
	// source lacks stay as they are.
	void CopyFrom(const SaveData& source);
	SaveData Clone() const;
	// Every storage becomes a new one. The header stays.
	void Wipe();
	// Drops what belongs to this device.
	void PrepareForCloud();

	// Each storage stands as a JSON text of its own inside the JSON.
	std::string ToJson() const;
	// Throws JsonException when the text is no save. A storage that cannot be read is logged and missing.
	static SaveData FromJson(std::string_view text);
	// Whether that happened while this very text was read.
	bool isDamaged() const { return isDamaged_; }

private:
	Storages storages_;
	bool isDamaged_ = false;
};

#pragma once

#include "game/save/storages/IStorage.h"
#include "game/save/storages/StorageType.h"
#include "velmora/base/collections/OrderedMap.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace critters {

// Information about a save's last write.
struct SaveHeader {
	std::string applicationVersion = "0.0.0"; // the version that last migrated the save
	std::string schemaVersion = "0.0.0";
	std::optional<std::string> accountId = {}; // the account when it was last written
	std::optional<std::string> deviceId = {};  // the device that last wrote it
	std::int64_t timestamp = 0;                // of the last write, in seconds since 1970

	// For CloudSyncResolver only.
	OrderedMap<std::string, std::int64_t> writes = {}; // version vector: the played writes of each device in it
	std::int32_t newGames = 0;                         // how often the player has begun anew on purpose
	// These are not part of the cloud copy.
	std::int64_t cloudVersion = 0;      // of the copy that this save was last compared with; the service's time stamp
	std::int64_t unsharedWrites = 0;    // of the device's own, the last that were never given to the cloud service
	bool awaitsCloudComparison = false; // it began here, and has never been compared with the cloud copy
	bool hasLostStorage = false;        // since then, a storage could not be read and was reset

	// Of this device and data folder. Two users of one machine have a save each.
	static std::string Writer();
	// Older versions did not count their writes. Their clock is the next best.
	void CompleteWrites();
	// The save goes on there. What was never shared still counts as such.
	void MoveTo(const std::string& device);
	// To be called for each write, after the owner is set. Only what was played counts.
	void Stamp(std::int64_t now, bool isPlayed);
	// From now on, this save counts as a successor of the other.
	void Succeed(const SaveHeader& other);
	// How many writes of a device this save goes back to, without those that only this device can know.
	std::int64_t SharedWrites(const std::string& device) const;
};

// The player's complete save: a header and one storage of each type. DataPersistenceService owns the live one. Copies
// share no storages with it.
class SaveData : public SaveHeader {
public:
	using Storages = OrderedMap<const StorageType*, std::shared_ptr<IStorage>>;

	SaveData() = default;
	SaveData(SaveData&&) = default;
	SaveData& operator=(SaveData&&) = default;

	SaveHeader& header() { return *this; }
	const SaveHeader& header() const { return *this; }

	// Creates the storage if it is missing.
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
	// Null storages count as missing.
	const Storages& storages() const { return storages_; }

	// Overwrites the storages in place, so that everybody who holds them sees the new content. Storages that the
	// source lacks are kept.
	void CopyFrom(const SaveData& source);
	SaveData Clone() const;
	// Replaces every storage by a new one, and keeps the header.
	void Wipe();
	// Removes everything that belongs to this device.
	void PrepareForCloud();

	// Each storage is written as a string that contains JSON.
	std::string ToJson() const;
	// Throws JsonException if the text is not a save. A storage that cannot be read is logged and left out.
	static SaveData FromJson(std::string_view text);
	// True if a storage was left out while this save was read.
	bool isDamaged() const { return isDamaged_; }

private:
	Storages storages_;
	bool isDamaged_ = false;
};

} // namespace critters

#pragma once

#include <memory>

namespace critters {

struct StorageType;

// One part of the player's save: plain data with a few queries. DataPersistenceService owns the live storages. Backend
// clients change them directly and then mark the save as changed; caches get clones.
class IStorage {
public:
	virtual ~IStorage() = default;

	virtual const StorageType& type() const = 0;
	// True if it is part of the cloud copy. The others belong to this device.
	virtual bool saveOnCloud() const = 0;

	// Copies the content of a storage of the same type, without sharing objects. Throws InvalidOperationException for
	// another type.
	virtual void CopyFrom(const IStorage& source) = 0;
	std::shared_ptr<IStorage> Clone() const { return CloneStorage(); }

protected:
	virtual std::shared_ptr<IStorage> CloneStorage() const = 0;
};

} // namespace critters

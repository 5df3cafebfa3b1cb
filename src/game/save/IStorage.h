#pragma once

#include <memory>

struct StorageType;

// One part of the player's save: plain data with a few questions to ask of it. The live storages belong to the
// persistence service; backend clients change them in place and then mark the save as changed. Caches get clones.
class IStorage {
public:
	virtual ~IStorage() = default;

	virtual const StorageType& type() const = 0;
	// Whether it travels in the cloud copy. The others belong to this device.
	virtual bool saveOnCloud() const = 0;

	// Takes over the contents of a storage of the same type and shares nothing with it. Throws
	// InvalidOperationException for another type.
	virtual void CopyFrom(const IStorage& source) = 0;
	std::shared_ptr<IStorage> Clone() const { return CloneStorage(); }

protected:
	virtual std::shared_ptr<IStorage> CloneStorage() const = 0;
};

#pragma once

#include "game/save/storages/IStorage.h"
#include "game/save/storages/StorageType.h"
#include "velmora/base/records/Record.h"

namespace critters {

// Base of every storage class T. Copying uses the list of T's members: maps, sets and arrays in the target are kept and
// get copies of the entries. A storage that needs another way to copy overrides CopyFrom(const T&).
//
// In JSON, a storage contains all listed members in order. Enumerations are written as numbers, or as names if they are
// map keys; missing values are null.
template<class T>
class BaseStorage : public IStorage {
public:
	const StorageType& type() const override { return StorageTypeOf<T>; }

	void CopyFrom(const IStorage& source) override {
		CheckStorageType(source, type());
		CopyFrom(static_cast<const T&>(source));
	}
	virtual void CopyFrom(const T& source) { velmora::CopyFrom(static_cast<T&>(*this), source); }

	std::shared_ptr<T> Clone() const {
		auto clone = std::make_shared<T>();
		static_cast<BaseStorage&>(*clone).CopyFrom(static_cast<const T&>(*this));
		return clone;
	}

protected:
	std::shared_ptr<IStorage> CloneStorage() const override { return Clone(); }
};

} // namespace critters

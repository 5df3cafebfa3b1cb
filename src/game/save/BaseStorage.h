#pragma once

#include "base/records/Record.h"
#include "game/save/IStorage.h"
#include "game/save/StorageType.h"

// Base of every storage T. Copying follows the list of T's members: maps, sets and arrays stay the same objects and get
// entries of their own. A storage that copies otherwise overrides CopyFrom(const T&).
//
// In JSON a storage holds every listed member in order, enumerations as numbers (as map keys by name), and absent
// values as null.
template<class T>
class BaseStorage : public IStorage {
public:
	const StorageType& type() const override { return StorageTypeOf<T>; }

	void CopyFrom(const IStorage& source) override {
		CheckStorageType(source, type());
		CopyFrom(static_cast<const T&>(source));
	}
	virtual void CopyFrom(const T& source) { ::CopyFrom(static_cast<T&>(*this), source); }

	std::shared_ptr<T> Clone() const {
		auto clone = std::make_shared<T>();
		static_cast<BaseStorage&>(*clone).CopyFrom(static_cast<const T&>(*this));
		return clone;
	}

protected:
	std::shared_ptr<IStorage> CloneStorage() const override { return Clone(); }
};

#pragma once

#include "base/collections/OrderedMap.h"

#include <string>
#include <string_view>

class SaveData;
struct StorageType;

// Signs each storage of a save, so that whoever keeps the signatures can tell whether a storage was changed since.
class SaveIntegrity {
public:
	using Signatures = OrderedMap<std::string, std::string>; // by the storage type's name

	explicit SaveIntegrity(std::string applicationSecret) : applicationSecret(std::move(applicationSecret)) {}

	// Of every type that a save may hold; missing storages are made.
	Signatures GeneratePerStorageSignatures(SaveData& save) const;
	// Types without a signature are not looked at.
	bool VerifyPerStorageSignatures(SaveData& save, const Signatures& signatures) const;

	// The signature of one storage.
	std::string ComputeHmacBase64(std::string_view typeName, std::string_view json) const;
	// Takes the same time wherever the texts differ.
	static bool CryptographicEquals(std::string_view left, std::string_view right);

private:
	std::string Sign(SaveData& save, const StorageType& type) const;

	const std::string applicationSecret;
};

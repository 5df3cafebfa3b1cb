#pragma once

#include "velmora/base/collections/OrderedMap.h"

#include <string>
#include <string_view>

namespace critters {

class SaveData;
struct StorageType;

// Signs the storages of a save (HMAC), so that later changes by others can be detected.
class SaveIntegrity {
public:
	using Signatures = OrderedMap<std::string, std::string>; // by the storage type's name

	explicit SaveIntegrity(std::string applicationSecret) : applicationSecret(std::move(applicationSecret)) {}

	// Signs every storage type and creates missing storages.
	Signatures GeneratePerStorageSignatures(SaveData& save) const;
	// Ignores types without a signature.
	bool VerifyPerStorageSignatures(SaveData& save, const Signatures& signatures) const;

	// The signature of one storage.
	std::string ComputeHmacBase64(std::string_view typeName, std::string_view json) const;
	// Compares in constant time, to prevent timing attacks.
	static bool CryptographicEquals(std::string_view left, std::string_view right);

private:
	std::string Sign(SaveData& save, const StorageType& type) const;

	const std::string applicationSecret;
};

} // namespace critters

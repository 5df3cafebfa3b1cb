/*
 * Computes an HMAC-SHA256 for each storage of a save and checks such signatures later. Signing and
 * verifying both go through Sign, which writes the storage's record as compact JSON, so the same
 * content must give the same text both times.
 */
#include "game/save/SaveIntegrity.h"

#include "game/save/SaveData.h"
#include "game/save/storages/StorageConfig.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/base/records/Record.h"

#include <algorithm>

namespace critters {

std::string SaveIntegrity::ComputeHmacBase64(std::string_view typeName, std::string_view json) const {
	// The type name is part of the signed text, so the signature of one storage does not fit
	// another type with equal JSON.
	return HmacSha256Base64(applicationSecret, std::string(typeName).append(":").append(json));
}

std::string SaveIntegrity::Sign(SaveData& save, const StorageType& type) const {
	const std::shared_ptr<IStorage>& storage = save.GetOrCreateStorage(type);
	return ComputeHmacBase64(type.name, WriteValue(type.descriptor, type.record(*storage), JsonStyle::Compact));
}

SaveIntegrity::Signatures SaveIntegrity::GeneratePerStorageSignatures(SaveData& save) const {
	Signatures signatures;
	for (const StorageType* type : StorageConfig::Types()) {
		signatures.Set(type->name, Sign(save, *type));
	}
	return signatures;
}

bool SaveIntegrity::VerifyPerStorageSignatures(SaveData& save, const Signatures& signatures) const {
	return std::ranges::all_of(StorageConfig::Types(), [&](const StorageType* type) {
		const std::string* signature = signatures.Find(type->name);
		// The null test comes first, so a type without a signature is not signed and its storage
		// is not created.
		return !signature || CryptographicEquals(*signature, Sign(save, *type));
	});
}

bool SaveIntegrity::CryptographicEquals(std::string_view left, std::string_view right) {
	if (left.size() != right.size()) return false;
	int difference = 0;
	for (std::size_t i = 0; i < left.size(); ++i) {
		// Differing bits are gathered with OR, so later equal bytes cannot clear them: 0x41 ^ 0x43
		// leaves 2.
		difference |= left[i] ^ right[i];
	}
	return difference == 0;
}

} // namespace critters

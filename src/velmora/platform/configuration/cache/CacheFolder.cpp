#include "velmora/platform/configuration/cache/CacheFolder.h"

#include "velmora/base/bytes/Hash.h"
#include "velmora/engine/assets/ShippedData.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/configuration/providers/IConfigurationProvider.h"

#include <filesystem>

namespace velmora::Configuration {

namespace {

// Used when the account id is empty or a path. The folder is deleted recursively, so such an id must not choose it.
constexpr const char* FolderWithoutAccount = "no-account";

// Base64. Changing these values makes the cache files of earlier builds unreadable.
struct CacheKeys {
	std::string key;
	std::string iv;

	void List(Members& m) { m("Key", key).Required()("Iv", iv).Required(); }
};

Cipher ReadCipher() {
	const auto keys = ReadShipped<CacheKeys>("ConfigurationCache");
	try {
		return {FromBase64(keys.key), FromBase64(keys.iv), CipherPadding::Pkcs7};
	} catch (const Exception& failure) {
		throw FormatException("ConfigurationCache.json: " + failure.message());
	}
}

} // namespace

CacheFolder CacheFolder::For(const std::string& environment, const std::string& accountId) {
	const std::string parent = Files::Join(
		Files::Join(Folders::Current().persistent, "configuration-data"), environment);
	return {Files::Join(parent, Files::IsPlainName(accountId) ? accountId : FolderWithoutAccount), ReadCipher()};
}

// A cache that may not be entered is none.
bool CacheFolder::DirectoryExists() const {
	std::error_code ignored;
	return std::filesystem::is_directory(directory_, ignored);
}

bool CacheFolder::CreateDirectoryIfNotExists() const {
	if (DirectoryExists()) return false;
	Files::CreateFolder(directory_);
	return true;
}

void CacheFolder::DeleteDirectory() const {
	if (DirectoryExists()) Files::DeleteFolder(directory_, true);
}

JsonValue CacheFolder::ReadEncrypted(const std::string& fileName) const {
	return ParseObject(cipher.Decrypt(Files::ReadAllBytes(Files::JoinPlain(directory_, fileName))));
}

void CacheFolder::WriteEncrypted(const std::string& fileName, const JsonValue& json) const {
	Files::WriteAllBytes(Files::JoinPlain(directory_, fileName), cipher.Encrypt(json.Write()));
}

void CacheFolder::DeleteFile(const std::string& fileName) const {
	Files::Delete(Files::JoinPlain(directory_, fileName));
}

} // namespace velmora::Configuration

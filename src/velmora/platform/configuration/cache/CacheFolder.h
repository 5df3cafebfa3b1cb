#pragma once

#include "velmora/base/bytes/Cipher.h"
#include "velmora/base/json/Json.h"

namespace velmora::Configuration {

// The disk cache's folder for one environment and account. It holds one AES-encrypted JSON file per scope. Cheap to
// copy, so that workers can use it. Failures are thrown.
class CacheFolder {
public:
	// JSON members of the files.
	static constexpr const char* RawScopeMember = "rawScope";
	static constexpr const char* VersionMember = "version";

	// The folder below the app's data folder, with the encryption key from the shipped file "ConfigurationCache".
	static CacheFolder For(const std::string& environment, const std::string& accountId);
	CacheFolder(std::string directory, Cipher cipher) : directory_(std::move(directory)), cipher(std::move(cipher)) {}

	const std::string& directory() const { return directory_; }
	bool DirectoryExists() const;
	// Returns true if the folder was created.
	bool CreateDirectoryIfNotExists() const;
	void DeleteDirectory() const;

	JsonValue ReadEncrypted(const std::string& fileName) const;
	// Writes atomically: a reader finds either the old or the new content, even after a crash.
	void WriteEncrypted(const std::string& fileName, const JsonValue& json) const;
	void DeleteFile(const std::string& fileName) const;

private:
	std::string directory_;
	Cipher cipher;
};

} // namespace velmora::Configuration

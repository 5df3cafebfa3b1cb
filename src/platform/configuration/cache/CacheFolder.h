#pragma once

#include "base/bytes/Cipher.h"
#include "base/json/Json.h"

namespace Velmora::Configuration {

// The folder of the disk cache for one environment and account: one file for each scope, named as the scope, holding
// nothing but the AES cipher text of a JSON object. It is a value that workers take a copy of. Failures are thrown.
class CacheFolder {
public:
	// The members of a file's object.
	static constexpr const char* RawScopeMember = "rawScope";
	static constexpr const char* VersionMember = "version";

	// Below the persistent data, with the key of the shipped file "ConfigurationCache".
	static CacheFolder For(const std::string& environment, const std::string& accountId);
	CacheFolder(std::string directory, Cipher cipher) : directory_(std::move(directory)), cipher(std::move(cipher)) {}

	const std::string& directory() const { return directory_; }
	bool DirectoryExists() const;
	// True when it had to be made.
	bool CreateDirectoryIfNotExists() const;
	void DeleteDirectory() const;

	JsonValue ReadEncrypted(const std::string& fileName) const;
	// Atomically: a reader, also after a crash, finds the old content or the new one.
	void WriteEncrypted(const std::string& fileName, const JsonValue& json) const;
	void DeleteFile(const std::string& fileName) const;

private:
	std::string directory_;
	Cipher cipher;
};

} // namespace Velmora::Configuration

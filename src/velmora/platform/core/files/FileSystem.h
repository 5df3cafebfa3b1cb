#pragma once

#include "velmora/base/time/DateTime.h"
#include "velmora/engine/device/FileStream.h"

#include <string>
#include <string_view>
#include <vector>

namespace velmora {

enum class SearchOption : unsigned char { TopDirectoryOnly, AllDirectories };

// The file system, as an interface that tests can replace or let fail. Failures are thrown as exceptions.
class IFileSystem {
public:
	virtual ~IFileSystem() = default;

	virtual bool Exists(const std::string& path) const = 0;
	virtual void Delete(const std::string& path) = 0;
	virtual DateTime GetLastWriteTimeUtc(const std::string& path) const = 0;
	virtual void DeleteDirectory(const std::string& path, bool recursive) = 0;
	virtual bool DirectoryExists(const std::string& path) const = 0;
	virtual void CreateDirectory(const std::string& path) = 0;
	virtual void Copy(const std::string& sourceFileName, const std::string& destFileName, bool overwrite) = 0;
	virtual void Move(const std::string& sourceFileName, const std::string& destFileName) = 0;
	virtual std::string ReadAllText(const std::string& path) const = 0;
	virtual void WriteAllText(const std::string& path, std::string_view contents) = 0;
	virtual std::string ReadAllBytes(const std::string& path) const = 0;
	virtual void WriteAllBytes(const std::string& path, std::string_view bytes) = 0;
	virtual std::vector<std::string> GetDirectories(const std::string& path) const = 0;
	virtual std::string GetFileName(const std::string& path) const = 0;
	virtual std::vector<std::string> GetFiles(const std::string& path) const = 0;
	// The pattern may hold the wildcards * and ?.
	virtual std::vector<std::string> GetFiles(
		const std::string& path, std::string_view searchPattern, SearchOption searchOption) const = 0;
	virtual FileStream Create(const std::string& path) = 0;
	virtual FileStream OpenRead(const std::string& path) const = 0;
	virtual FileStream OpenWrite(const std::string& path) = 0;
};

// The real file system of the device.
class FileSystem : public IFileSystem {
public:
	bool Exists(const std::string& path) const override;
	void Delete(const std::string& path) override;
	DateTime GetLastWriteTimeUtc(const std::string& path) const override;
	void DeleteDirectory(const std::string& path, bool recursive) override;
	bool DirectoryExists(const std::string& path) const override;
	void CreateDirectory(const std::string& path) override;
	void Copy(const std::string& sourceFileName, const std::string& destFileName, bool overwrite) override;
	void Move(const std::string& sourceFileName, const std::string& destFileName) override;
	std::string ReadAllText(const std::string& path) const override;
	void WriteAllText(const std::string& path, std::string_view contents) override;
	std::string ReadAllBytes(const std::string& path) const override;
	void WriteAllBytes(const std::string& path, std::string_view bytes) override;
	std::vector<std::string> GetDirectories(const std::string& path) const override;
	std::string GetFileName(const std::string& path) const override;
	std::vector<std::string> GetFiles(const std::string& path) const override;
	std::vector<std::string> GetFiles(
		const std::string& path, std::string_view searchPattern, SearchOption searchOption) const override;
	FileStream Create(const std::string& path) override;
	FileStream OpenRead(const std::string& path) const override;
	FileStream OpenWrite(const std::string& path) override;
};

} // namespace velmora

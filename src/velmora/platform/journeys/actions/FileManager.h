#pragma once

#include "velmora/base/records/Record.h"
#include "velmora/platform/core/files/FileSystem.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora::PlayerJourney {

// Stores a record as a JSON file. Failures are only logged, since callers could not handle them.
template<class T>
class FileManager {
public:
	FileManager(std::shared_ptr<IFileSystem> fileSystem, std::string path, std::shared_ptr<IPlatformLogger> logger)
		: fileSystem(std::move(fileSystem)), path(std::move(path)), logger(std::move(logger)) {}

	// Returns an empty record when the file is missing or cannot be read.
	T LoadFile() const {
		try {
			if (fileSystem->Exists(path)) return FromJson<T>(fileSystem->ReadAllBytes(path));
		} catch (const Exception& failure) {
			logger->LogDebug(failure.message());
		}
		return {};
	}

	// Deletes the file if the record is empty.
	void SaveFile(const T& record) const {
		try {
			if (!record.isEmpty())
				fileSystem->WriteAllBytes(path, ToJson(record));
			else if (fileSystem->Exists(path))
				fileSystem->Delete(path);
		} catch (const Exception& failure) {
			logger->LogError("Failed to save " + path + ": " + failure.message());
		}
	}

private:
	const std::shared_ptr<IFileSystem> fileSystem;
	const std::string path;
	const std::shared_ptr<IPlatformLogger> logger;
};

} // namespace velmora::PlayerJourney

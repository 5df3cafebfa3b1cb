#pragma once

#include "base/bytes/Cipher.h"
#include "base/time/DateTime.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>

class SaveData;
struct SaveSettings;

// The numbered, encrypted files that hold one account's save on this device. Each write makes a new file, and the last
// four stay: when the newest is damaged, an older one takes its place. Nothing here is bound to a thread, but only one
// may use it at a time.
class SaveFiles {
public:
	static constexpr std::size_t MaxSaveFiles = 4;

	SaveFiles(std::string folder, const SaveSettings& settings);

	// When a save was last written into the folder; absent when it holds none.
	static std::optional<DateTime> LastWriteTime(const std::string& folder);

	// The newest save that can be read; damaged files above it are deleted. A damaged file that may still be worth
	// something is kept as a backup. Throws FileException, with nothing touched, when a file cannot be opened.
	std::optional<SaveData> LoadData();
	// Keeps the newest file and the text of the cloud copy beside the saves, before one of them replaces the other.
	void KeepBackups(std::string_view cloudCopy);
	// Returns once the file is whole on the disk; throws when that fails.
	void Write(const SaveData& save);
	// With everything in the folder. Numbers go on where they were.
	void DeleteAll();
	// The name goes without its extension.
	std::string GetFilePath(std::string_view fileName) const;

private:
	// Once; later changes by others are not seen.
	void CheckExistingFiles();
	std::optional<SaveData> TryReadData(const std::string& path) const;
	void DropFilesAbove(std::uint64_t number);
	void DropOldFiles();

	const std::string folder;
	const Cipher cipher;
	std::optional<std::map<std::uint64_t, std::string>> existingFiles; // paths by number
};

#pragma once

#include "velmora/base/bytes/Cipher.h"
#include "velmora/base/time/DateTime.h"

#include <cstdint>
#include <map>
#include <optional>
#include <string>

namespace critters {

class SaveData;
struct SaveSettings;

// The encrypted files of one account's save on this device. Each write creates a new numbered file, and the last four
// are kept: if the newest is damaged, an older one is used. Can be used on any thread, but only by one at a time.
class SaveFiles {
public:
	static constexpr std::size_t MaxSaveFiles = 4;
	static constexpr std::size_t MaxBackups = 10;

	SaveFiles(std::string folder, const SaveSettings& settings);

	// When a save was last written to the folder. Empty if there is none.
	static std::optional<DateTime> LastWriteTime(const std::string& folder);

	// Loads the newest readable save and deletes newer, damaged files; those that may still be useful are backed up
	// first. Throws FileException and changes nothing if a file cannot be opened.
	std::optional<SaveData> LoadData();
	// False if there are files. If LoadData has found no save, they are all damaged.
	bool isEmpty() const { return !existingFiles || existingFiles->empty(); }
	// Writes a save that has to give way to another as a backup: "replaced.json.bak", or "idle.json.bak" if it only
	// went on by itself. The newest ten of each stay, so that idle games push out none that was played.
	void KeepBackup(const SaveData& save, bool isPlayed);
	// Keeps the file that was loaded as "outdated.json.bak", for as long as the folder lasts. To be called if this
	// version cannot continue it.
	void KeepOutdated() const;
	// Returns when the file is completely on disk. Throws if that fails.
	void Write(const SaveData& save);
	// Deletes the folder with its whole content. The numbering continues.
	void DeleteAll();
	// fileName is given without its extension.
	std::string GetFilePath(std::string_view fileName) const;

private:
	// Lists the files once; later changes by others are not noticed.
	void CheckExistingFiles();
	std::optional<SaveData> TryReadData(const std::string& path) const;
	void DropFilesAbove(std::uint64_t number);
	void DropOldFiles();
	// What a deletion has left that was cut short.
	void DeleteRest() const;
	void DropOldBackups() const;
	std::string Encrypted(const SaveData& save) const;

	const std::string folder;
	const Cipher cipher;
	std::optional<std::map<std::uint64_t, std::string>> existingFiles; // paths by number
};

} // namespace critters

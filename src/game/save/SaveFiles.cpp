#include "game/save/SaveFiles.h"

#include "game/logging/AppLogger.h"
#include "game/save/SaveData.h"
#include "game/save/SaveSettings.h"
#include "velmora/base/Exception.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"
#include "velmora/engine/Log.h"
#include "velmora/engine/device/Files.h"

#include <algorithm>
#include <ranges>

namespace critters {

namespace {

constexpr const char* SaveFilePattern = "sv_*.json";
constexpr const char* DeletedSuffix = ".deleted";
// Files with higher numbers are not the game's. It could not count on from them.
constexpr std::uint64_t HighestNumber = UINT64_MAX - UINT32_MAX;

// Logs an error and returns false if the file cannot be deleted.
bool TryDelete(const std::string& path) {
	try {
		Files::Delete(path);
		return true;
	} catch (const FileException&) {
		AppLogger::Exception(std::current_exception());
		return false;
	}
}

} // namespace

SaveFiles::SaveFiles(std::string folder, const SaveSettings& settings)
	: folder(std::move(folder)), cipher(settings.key, settings.iv, CipherPadding::Zeros) {}

std::string SaveFiles::GetFilePath(std::string_view fileName) const {
	return Files::Join(folder, std::string(fileName).append(".json"));
}

void SaveFiles::CheckExistingFiles() {
	if (existingFiles) return;
	existingFiles.emplace();
	Log::Guard("Completing a deletion", [this] { DeleteRest(); });
	if (!Files::FolderExists(folder)) return;
	for (const std::string& path : Files::FilesIn(folder, SaveFilePattern, false)) {
		const std::string name = Files::NameOf(path);
		const std::vector<std::string> parts = Split(name.substr(0, name.rfind('.')), "_");
		std::uint64_t number = 0;
		if (TryParse(parts[1], number) && number <= HighestNumber) (*existingFiles)[number] = path;
	}
}

std::optional<DateTime> SaveFiles::LastWriteTime(const std::string& folder) {
	std::optional<DateTime> last;
	for (const std::string& path : Files::FilesIn(folder, SaveFilePattern, false)) {
		last = std::max(last.value_or(DateTime()), Files::LastWriteTime(path));
	}
	return last;
}

std::optional<SaveData> SaveFiles::LoadData() {
	CheckExistingFiles();
	std::optional<SaveData> best;
	std::uint64_t bestNumber = 0;
	std::vector<std::string> originals;
	for (const auto& [number, path] : *existingFiles | std::views::reverse) {
		std::optional<SaveData> save = TryReadData(path);
		if (save && save->isDamaged()) originals.push_back(path);
		if (!save || (best && save->isDamaged())) continue;
		// A save with a damaged storage is used only if no older save is complete.
		best = std::move(save);
		bestNumber = number;
		if (!best->isDamaged()) break;
	}
	if (!best) std::ranges::copy(*existingFiles | std::views::values, std::back_inserter(originals));
	// Damaged files are backed up; otherwise four more writes would delete them.
	for (const std::string& path : originals) Log::Guard("Keeping a damaged save", [&] { Files::KeepBackup(path); });
	if (best) DropFilesAbove(bestNumber);
	return best;
}

// A file that cannot be deleted stays in the list, so that new files get higher numbers.
void SaveFiles::DropFilesAbove(std::uint64_t number) {
	for (auto file = existingFiles->upper_bound(number); file != existingFiles->end();) {
		AppLogger::Error("Deleting corrupted file: " + file->second, "LoadData");
		file = TryDelete(file->second) ? existingFiles->erase(file) : std::next(file);
	}
}

void SaveFiles::KeepBackup(const SaveData& save, bool isPlayed) {
	Files::CreateFolder(folder);
	const std::string path = GetFilePath(isPlayed ? "replaced" : "idle");
	Files::WriteDurably(path, Encrypted(save));
	Files::KeepBackup(path);
	Files::Delete(path);
	DropOldBackups();
}

void SaveFiles::KeepOutdated() const { Files::KeepBackup(existingFiles->rbegin()->second, GetFilePath("outdated")); }

void SaveFiles::DropOldBackups() const {
	for (const char* kind : {"replaced.json.bak*", "idle.json.bak*", "sv_*.json.bak*"}) {
		std::vector<std::string> backups = Files::FilesIn(folder, kind, false);
		std::ranges::stable_sort(backups, std::greater(), &Files::LastWriteTime);
		for (const std::string& path : backups | std::views::drop(MaxBackups)) TryDelete(path);
	}
}

std::string SaveFiles::Encrypted(const SaveData& save) const { return ToBase64(cipher.Encrypt(save.ToJson())); }

std::optional<SaveData> SaveFiles::TryReadData(const std::string& path) const {
	// An I/O error does not mean that the content is damaged, so it is passed on.
	std::string text = Files::ReadAllText(path);
	try {
		text = cipher.Decrypt(FromBase64(text));
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
		return std::nullopt;
	}
	AppLogger::Debug("<color=green>Loaded all data from: </color> " + path);
	try {
		return SaveData::FromJson(text);
	} catch (const std::exception& failure) {
		AppLogger::Error(failure.what());
		return std::nullopt;
	}
}

void SaveFiles::Write(const SaveData& save) {
	CheckExistingFiles();
	std::uint64_t number = existingFiles->empty() ? 0 : existingFiles->rbegin()->first;
	std::string path;
	// Something else may have the next name, such as a folder. It would block all further writes.
	do path = GetFilePath("sv_" + ToText(++number));
	while (Files::IsTaken(path));
	const std::string text = Encrypted(save);
	Files::CreateFolder(folder);
	try {
		FileStream file = Files::Create(path);
		file.Write(text);
		file.Sync();
	} catch (const std::exception&) {
		// Removes the incomplete file, for example after the disk was full.
		Files::Delete(path);
		throw;
	}
	(*existingFiles)[number] = path;
	AppLogger::Debug("Save data to: " + path);
	DropOldFiles();
}

// Called only after the new file is complete. It does not matter if an old file cannot be deleted.
void SaveFiles::DropOldFiles() {
	while (existingFiles->size() > MaxSaveFiles) {
		const auto oldest = existingFiles->begin();
		if (TryDelete(oldest->second)) AppLogger::Debug("Deleted Old File: " + oldest->second);
		existingFiles->erase(oldest);
	}
}

void SaveFiles::DeleteAll() {
	if (!Files::FolderExists(folder)) return;
	AppLogger::Debug("Deleting " + folder);
	DeleteRest();
	try {
		// All at once. If the game is killed among the files, the next start would go on with those that are left.
		Files::Move(folder, folder + DeletedSuffix);
	} catch (const FileException&) {
		Files::DeleteFolder(folder, true); // some file systems cannot rename a folder
	}
	DeleteRest();
}

void SaveFiles::DeleteRest() const {
	if (Files::FolderExists(folder + DeletedSuffix)) Files::DeleteFolder(folder + DeletedSuffix, true);
}

} // namespace critters

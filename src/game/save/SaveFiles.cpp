#include "game/save/SaveFiles.h"

#include "base/bytes/Hash.h"
#include "base/text/Format.h"
#include "base/text/Numbers.h"
#include "base/text/Text.h"
#include "engine/device/Files.h"
#include "game/logging/AppLogger.h"
#include "game/save/SaveData.h"
#include "game/save/SaveSettings.h"

#include <ranges>

SaveFiles::SaveFiles(std::string folder, const SaveSettings& settings)
	: folder(std::move(folder)), cipher(settings.key, settings.iv, CipherPadding::Zeros) {}

std::string SaveFiles::GetFilePath(std::string_view fileName) const {
	return Files::Join(folder, std::string(fileName).append(".json"));
}

void SaveFiles::CheckExistingFiles() {
	if (existingFiles) return;
	existingFiles.emplace();
	if (!Files::FolderExists(folder)) return;
	for (const std::string& path : Files::FilesIn(folder, "sv_*.json", false)) {
		const std::string name = Files::NameOf(path);
		const std::vector<std::string> parts = Split(name.substr(0, name.rfind('.')), "_");
		std::uint64_t number = 0;
		if (TryParse(parts[1], number)) (*existingFiles)[number] = path;
	}
}

std::optional<SaveData> SaveFiles::LoadData() {
	CheckExistingFiles();
	std::optional<SaveData> best;
	std::uint64_t bestNumber = 0;
	for (const auto& [number, path] : *existingFiles | std::views::reverse) {
		std::optional<SaveData> save = TryReadData(path);
		if (!save || (best && save->isDamaged())) continue;
		// A save that lacks a damaged storage only serves when no older one is whole.
		best = std::move(save);
		bestNumber = number;
		if (!best->isDamaged()) break;
	}
	while (best && existingFiles->rbegin()->first > bestNumber) {
		const auto damaged = std::prev(existingFiles->end());
		AppLogger::Error("Deleting corrupted file: " + damaged->second);
		Files::Delete(damaged->second);
		existingFiles->erase(damaged);
	}
	return best;
}

std::optional<SaveData> SaveFiles::TryReadData(const std::string& path) const {
	std::string text;
	try {
		text = cipher.Decrypt(FromBase64(Files::ReadAllText(path)));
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
	const std::uint64_t number = existingFiles->empty() ? 1 : existingFiles->rbegin()->first + 1;
	const std::string path = GetFilePath("sv_" + ToText(number));
	const std::string text = ToBase64(cipher.Encrypt(save.ToJson()));
	Files::CreateFolder(folder);
	try {
		FileStream file = Files::Create(path);
		file.Write(text);
		file.Sync();
	} catch (const std::exception&) {
		// What a full disk left of it must not stand in the way of the next try.
		Files::Delete(path);
		throw;
	}
	(*existingFiles)[number] = path;
	AppLogger::Debug("Save data to: " + path);
	DropOldFiles();
}

// Only now that the new file is whole, which stays true when an old one resists.
void SaveFiles::DropOldFiles() {
	try {
		while (existingFiles->size() > MaxSaveFiles) {
			const auto oldest = existingFiles->begin();
			Files::Delete(oldest->second);
			AppLogger::Debug("Deleted Old File: " + oldest->second);
			existingFiles->erase(oldest);
		}
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
	}
}

void SaveFiles::DeleteAll() {
	if (!Files::FolderExists(folder)) return;
	AppLogger::Debug("Deleting " + folder);
	Files::DeleteFolder(folder, true);
}

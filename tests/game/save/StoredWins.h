#pragma once

#include "game/save/GameOnDevice.h"
#include "game/save/SaveSettings.h"
#include "velmora/base/bytes/Cipher.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/engine/assets/ShippedData.h"

#include <filesystem>
#include <map>
#include <optional>

// Reads which wins the files of a history hold: the saves and backups of the devices, and the documents of the cloud.
class StoredWins {
public:
	explicit StoredWins(std::string folder) : folder(std::move(folder)) {}

	Wins InCloud() { return InFiles("*.cloud"); }
	Wins InBackups() { return InFiles("*.bak*"); }
	// What a process would load that starts now, for each account.
	Wins InSaves(const std::string& deviceFolder) {
		std::map<std::string, std::map<std::int64_t, Wins>> saves; // by folder and number
		for (const std::string& path : Files::FilesIn(deviceFolder, "sv_*.json", true)) {
			const std::filesystem::path file(path);
			const auto number = Parse<std::int64_t>(file.stem().string().substr(3));
			if (const std::optional<Wins> wins = In(path)) saves[file.parent_path()][number] = *wins;
		}
		Wins newest;
		for (const auto& [account, files] : saves) newest |= files.rbegin()->second;
		return newest;
	}
	Wins InAll() { return InCloud() | InSaves(folder) | InBackups(); }

private:
	Wins InFiles(const char* pattern) {
		Wins wins;
		for (const std::string& path : Files::FilesIn(folder, pattern, true)) wins |= In(path).value_or(Wins());
		return wins;
	}
	// Nothing if the file cannot be read as a save, since its process was killed.
	std::optional<Wins> In(const std::string& path) {
		const auto [known, isNew] = contents.try_emplace({path, Files::LastWriteTime(path)});
		if (!isNew) return known->second;
		const std::string text = Files::ReadAllText(path);
		try {
			SaveData save = text.starts_with('{')
				? FromJson<CompressedSaveData>(FromJson<CloudSaveDocument>(text).data).Decompress()
				: SaveData::FromJson(cipher.Decrypt(FromBase64(text)));
			known->second = WinsIn(*save.Get<RosterStorage>());
		} catch (const std::exception&) {
		}
		return known->second;
	}

	const std::string folder;
	const SaveSettings settings = ReadShipped<SaveSettings>("save");
	const Cipher cipher{settings.key, settings.iv, CipherPadding::Zeros};
	std::map<std::pair<std::string, DateTime>, std::optional<Wins>> contents; // by path and time of writing
};

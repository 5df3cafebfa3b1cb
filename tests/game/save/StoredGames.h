#pragma once

#include "game/save/CompressedSaveData.h"
#include "game/save/Progress.h"
#include "game/save/SaveData.h"
#include "game/save/SaveSettings.h"
#include "velmora/base/bytes/Cipher.h"
#include "velmora/base/bytes/Hash.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/engine/assets/ShippedData.h"
#include "velmora/engine/device/Files.h"
#include "velmora/platform/cloudsave/IPlatformCloudSave.h"

#include <filesystem>
#include <map>
#include <optional>

// Reads how far the games got that lie in the files of a history: the saves and backups of the devices, and the
// documents of the cloud.
class StoredGames {
public:
	explicit StoredGames(std::string folder) : folder(std::move(folder)) {}

	Progress InCloud() { return InFiles("*.cloud"); }
	Progress InBackups() { return InFiles("*.bak*"); }
	// What a process would load that starts now, for each account.
	Progress InSaves(const std::string& deviceFolder) {
		std::map<std::string, std::map<std::int64_t, std::string, std::greater<>>> saves; // by folder and number
		for (const std::string& path : Files::FilesIn(deviceFolder, "sv_*.json", true)) {
			const std::filesystem::path file(path);
			saves[file.parent_path()][Parse<std::int64_t>(file.stem().string().substr(3))] = path;
		}
		Progress newest;
		for (const auto& [account, files] : saves) {
			for (const auto& [number, path] : files) {
				const std::optional<Progress> game = In(path);
				if (!game) continue;
				newest |= *game;
				break;
			}
		}
		return newest;
	}
	Progress InAll() { return InCloud() | InSaves(folder) | InBackups(); }

private:
	Progress InFiles(const char* pattern) {
		Progress all;
		for (const std::string& path : Files::FilesIn(folder, pattern, true)) all |= In(path).value_or(Progress());
		return all;
	}
	// Nothing if the file cannot be read as a save, since its process was killed.
	std::optional<Progress> In(const std::string& path) {
		const auto [known, isNew] = contents.try_emplace({path, Files::LastWriteTime(path)});
		if (!isNew) return known->second;
		const std::string text = Files::ReadAllText(path);
		try {
			SaveData save = text.starts_with('{')
				? FromJson<CompressedSaveData>(FromJson<CloudSaveDocument>(text).data).Decompress()
				: SaveData::FromJson(cipher.Decrypt(FromBase64(text)));
			known->second = Progress(
				*save.Get<RosterStorage>(), *save.Get<PlayerStorage>(), *save.Get<InventoryStorage>());
		} catch (const std::exception&) {
		}
		return known->second;
	}

	const std::string folder;
	const SaveSettings settings = ReadShipped<SaveSettings>("save");
	const Cipher cipher{settings.key, settings.iv, CipherPadding::Zeros};
	std::map<std::pair<std::string, DateTime>, std::optional<Progress>> contents; // by path and time of writing
};

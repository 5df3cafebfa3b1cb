#pragma once

#include "velmora/engine/tasks/Task.h"

#include <atomic>
#include <string>

namespace critters {

class SaveData;
class SaveFiles;
class SaveSnapshot;
class VersionHandler;
struct SaveSettings;

// The save on this device. Files are read and written on worker threads, one at a time.
class LocalSaveHandler : public Owned {
public:
	// Each account has its own folder. Throws ArgumentException if the id is not a valid folder name.
	LocalSaveHandler(const std::string& accountId, std::shared_ptr<const VersionHandler> versionHandler,
		const SaveSettings& settings);
	~LocalSaveHandler() override;

	// The account whose save was last written on this device. Empty if there is none.
	static std::string FindLastSavedAccountId();

	// Loads the latest save, or creates a new one, in the present schema. The files are read only once; later calls
	// return the save that was last loaded or written. Throws IncompatibleDataException if it was written by a newer
	// version of the game, and FileException if it cannot be opened.
	Task<std::shared_ptr<SaveData>> Load();

	// Starts writing. Returns false and does nothing while another write is running.
	bool Save(std::shared_ptr<const SaveSnapshot> save);
	bool isSaving() const;
	// Waits for a running write. Returns whether the last write succeeded, or true if there was none.
	bool FinishSaving() const;
	// The same without blocking the main thread, and without the result.
	Task<> UntilSaved() const;

	// See SaveFiles::KeepBackup.
	void KeepBackup(const SaveData& save, bool isPlayed);
	// Deletes all files of the account on this device.
	void Delete();
	// Empties the save that a later Load returns. The files are kept.
	void WipeSaveData();

private:
	enum class WriteState : int { None, Running, Written, Failed };

	const std::shared_ptr<const VersionHandler> versionHandler;
	const std::shared_ptr<SaveFiles> files;
	const std::shared_ptr<std::atomic<WriteState>> write;
	std::shared_ptr<const SaveSnapshot> cached;
};

} // namespace critters

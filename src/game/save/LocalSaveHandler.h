#pragma once

#include "engine/tasks/Task.h"

#include <atomic>
#include <string>

class SaveData;
class SaveFiles;
class SaveSnapshot;
class VersionHandler;
struct SaveSettings;

// Keeps the save on this device for one run of the game. Files are read and written on workers, one at a time.
class LocalSaveHandler : public Owned {
public:
	// Each account has a folder of its own. Throws ArgumentException when the id cannot name one.
	LocalSaveHandler(const std::string& accountId, std::shared_ptr<const VersionHandler> versionHandler,
		const SaveSettings& settings);
	~LocalSaveHandler() override;

	// The account whose save was written last on this device; empty when there is no save.
	static std::string FindLastSavedAccountId();

	// The last save, or a new one, in the present schema. Throws IncompatibleDataException for a save of a newer game,
	// and FileException for one that cannot be opened.
	// Reads the disk once; a later call gives what was last loaded or handed to a write.
	Task<std::shared_ptr<SaveData>> Load();

	// Begins to write. False, and nothing happens, while the previous write runs.
	bool Save(std::shared_ptr<const SaveSnapshot> save);
	bool isSaving() const;
	// Waits for the running write, if any, and says whether the last one succeeded. True when there was none.
	bool FinishSaving() const;

	// See SaveFiles::KeepBackups.
	void KeepBackups(std::string_view cloudCopy);
	// Every file of the account on this device.
	void Delete();
	// Of what a later Load gives. The files stay.
	void WipeSaveData();

private:
	enum class WriteState : int { None, Running, Written, Failed };

	const std::shared_ptr<const VersionHandler> versionHandler;
	const std::shared_ptr<SaveFiles> files;
	const std::shared_ptr<std::atomic<WriteState>> write;
	std::shared_ptr<const SaveSnapshot> cached;
};

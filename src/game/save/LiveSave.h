#pragma once

#include "game/save/SaveData.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/tasks/Task.h"

#include <memory>

namespace critters {

class LocalSaveHandler;
class SaveSnapshot;
class VersionHandler;

// The save that is being played, and its way to the disk: one write at a time, of a snapshot, on a worker thread.
class LiveSave : public Owned {
public:
	LiveSave(std::string accountId, std::shared_ptr<const VersionHandler> versionHandler);
	~LiveSave() override;

	SaveData data;
	// The save stays with this account, also while the player switches to another.
	const std::string accountId;

	// Throws like LocalSaveHandler::Load.
	Task<> Load();

	// Marks the save as changed.
	void Change() { ++changes_; }
	// The number of changes so far.
	std::uint64_t changes() const { return changes_; }
	// True if there are changes that are neither on disk nor in the running write.
	bool hasChanges();
	// Starts writing the changes, unless another write is running. Returns whether it did.
	bool Write();
	// Blocks the main thread until the running write has ended.
	void FinishWriting();
	// The same without blocking. It needs no frames.
	Task<> UntilWritten();
	// Starts writing what is about to be given to the cloud service, so that the device knows of it first. Only while
	// no other write is running.
	std::shared_ptr<const SaveSnapshot> WriteForCloud();
	// Counts the changes since the last write as one more write, so that they take part in a comparison.
	void Count();
	// Whether somebody plays. Only what changes meanwhile counts as play. Until it is known whether this game goes on,
	// that holds for the disk only, in case the game ends before.
	void SetPlayed(bool isPlayed, bool isPlayedForNow = false);

	// Seconds of running time.
	double lastWriteTime() const { return lastWriteTime_; }
	// Raised when a write fails, but not again until a write has succeeded. The changes are kept and written later.
	IEventBinder<>& writingFailed() { return writingFailed_; }

	// Replaces the save by another, before the game uses its storages.
	void Replace(SaveData successor);
	// Replaces it for the next run, and closes it for this one. Returns false if that fails.
	bool Leave(const SaveData& successor);
	// Keeps a save that gives way to another. See SaveFiles::KeepBackup.
	void KeepBackup(const SaveData& save, bool isPlayed);
	// Deletes everything on disk and closes the save.
	void Delete();
	// Begins a new game on purpose, to which other devices give way.
	void Wipe();
	// Nothing is written any more in this run.
	void Close() { isClosed_ = true; }
	// False while nothing may be written, for the moment or for the rest of the run.
	bool mayChange() const { return !isClosed_ && !isHeld; }
	bool isHeld = false;

private:
	std::shared_ptr<const SaveSnapshot> BeginWriting();

	const std::shared_ptr<LocalSaveHandler> files;
	BindableEvent<> writingFailed_;

	// Counters instead of a dirty flag, so that changes made during a write are not taken for saved.
	std::uint64_t changes_ = 0;
	std::uint64_t countedChanges = 0; // included in the save's header
	std::uint64_t writtenChanges = 0; // included in the last write
	std::uint64_t savedChanges = 0; // safely on disk
	double lastWriteTime_ = 0;

	bool isPlayed = false;
	bool isPlayedForNow = false;
	bool isClosed_ = false;
	bool isWriting = false;
	bool isFailing = false;
};

} // namespace critters

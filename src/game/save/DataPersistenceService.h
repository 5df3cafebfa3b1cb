#pragma once

#include "game/save/SaveData.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/base/events/Disposables.h"
#include "velmora/engine/tasks/Task.h"

namespace velmora {
class IPlatformCloudSave;
} // namespace velmora

namespace critters {

enum class ApplicationState : std::int32_t;
class CloudSaveHandler;
class ISaveAnalytics;
class LocalSaveHandler;
class PlatformAuthenticationHandler;
class SaveSnapshot;
class VersionHandler;
struct CloudSaveResult;
struct SaveSummary;

// Owns the player's save while the game runs. Backend clients load its storages, change them directly and then call
// Save, which sets a dirty flag. A changed save is written at most every five seconds on a worker thread. When the app
// is paused, the remaining changes are written before the frame ends, since the system may kill a paused app.
//
// At startup, the local save is compared with the cloud copy. Only if that succeeds does this run publish its save to
// the cloud; otherwise it uses the local save alone.
class DataPersistenceService : public Owned, public IDisposable {
public:
	DataPersistenceService(std::shared_ptr<IPlatformCloudSave> cloudSave,
		std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler,
		std::shared_ptr<ISaveAnalytics> analytics);
	~DataPersistenceService() override;

	// Loads the save. Throws IncompatibleDataException if it was written by a newer version of the game, and
	// FileException if it cannot be opened.
	Task<> Initialize(std::string account, CancellationToken cancellation);
	bool isReady() const { return isReady_; }
	// Await this before loading storages.
	Task<> UntilReady(CancellationToken cancellation);
	// True once the comparison with the cloud copy has ended.
	bool cloudSyncDone = false;
	// If false, nothing is written.
	bool saveEnabled = true;

	// These throw InvalidOperationException before the save is ready.

	// Returns the live storage, which is the same object at every call.
	template<class T>
	std::shared_ptr<T> Load() {
		CheckReady("load");
		return saveData.Get<T>();
	}
	// Marks the save as changed.
	void Save();
	template<class T>
	void Save(std::shared_ptr<T> data) {
		if (!saveEnabled) return;
		CheckReady("save");
		saveData.Set(std::move(data));
		Save();
	}
	// Starts writing immediately, or as soon as the running write has ended.
	void ForceSave();

	// Raised when a write fails, but not again until a write has succeeded. The changes are kept and written later.
	IEventBinder<>& savingFailed() { return savingFailed_; }

	// Empties the cloud copy and deletes the local save. Nothing is saved afterwards, so the game must be restarted.
	// If the cloud copy cannot be emptied, it throws and nothing is changed.
	Task<> DeleteSave();
	// Replaces every storage by a new one.
	void WipeSaveData();

	void Dispose() override;

private:
	void CheckReady(const char* purpose) const;
	bool maySave() const { return saveEnabled && !saveDisabled && !isDeleting; }
	Task<> DeleteCloudCopy();

	Task<> SyncAtStart(CancellationToken cancellation);
	// These return whether this run may publish its save.
	Task<bool> PerformCloudSync(CancellationToken cancellation);
	Task<bool> SyncCloudData(CancellationToken cancellation);
	Task<bool> FetchAndCompare(CancellationToken cancellation);
	Task<bool> AutoConflictResolution(CloudSaveResult cloud);
	void MarkCompared();
	void BackUpReplaced(const SaveHeader& kept, const SaveHeader& replaced, const JsonValue& cloudCopy);
	Task<> OverrideCloudDataWithLocal(std::shared_ptr<SaveData> cloudData);
	Task<> OverrideLocalDataWithCloud(std::shared_ptr<SaveData> cloudData);
	void RestartWith(const SaveData& save);

	Task<> StartAutoSavingJob(CancellationToken cancellationToken);
	bool IsWriteDue();
	bool HasChanges();
	void WriteSave(bool force);
	std::shared_ptr<const SaveSnapshot> BeginWriting();
	// Blocks the main thread until the running write has ended.
	void FinishWriting();
	void StampOwner(SaveHeader& header) const;
	void SetUpAnalytics();

	void OnAppStateChange(ApplicationState state);
	void OnGameRestart();

	const std::shared_ptr<IPlatformCloudSave> cloudSave;
	const std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler;
	const std::shared_ptr<ISaveAnalytics> analytics;
	const std::shared_ptr<const VersionHandler> versionHandler;
	std::string accountId;
	std::shared_ptr<LocalSaveHandler> localSaveHandler;
	std::shared_ptr<CloudSaveHandler> cloudSaveHandler;
	Disposables disposables;

	SaveData saveData;
	std::unique_ptr<SaveSummary> loadedSave; // before this run, whose writes make it look newer
	BindableEvent<> savingFailed_;

	// Counters instead of a dirty flag, so that changes made during a write are not taken for saved.
	std::uint64_t changes = 0;
	std::uint64_t writtenChanges = 0; // included in the last write
	std::uint64_t savedChanges = 0; // safely on disk
	double lastSaveTime = 0;

	bool isReady_ = false;
	bool saveDisabled = false;
	bool cloudSyncDisabled = true;
	bool performingCloudSync = false;
	bool isWriting = false;
	bool isFailing = false;
	bool isDeleting = false;
};

} // namespace critters

#pragma once

#include "base/events/BindableEvent.h"
#include "base/events/Disposables.h"
#include "engine/tasks/Task.h"
#include "game/save/SaveData.h"

class CloudSaveHandler;
class ISaveAnalytics;
class LocalSaveHandler;
class PlatformAuthenticationHandler;
class SaveSnapshot;
class VersionHandler;
struct CloudSaveResult;
struct SaveSummary;
enum class ApplicationState : std::int32_t;

namespace Velmora {
class IPlatformCloudSave;
}

// Owns the one live save of a run. Backend clients take its storages, change them in place and then call Save; a job
// writes the save every five seconds at most while it has changes. A pause writes what is left and waits for it, as the
// system may end a paused app without a word.
//
// When the game starts, the save on this device is compared with the cloud copy. Only a run in which that succeeded
// publishes; every other run plays with the device's save alone.
class DataPersistenceService : public Owned, public IDisposable {
public:
	DataPersistenceService(std::shared_ptr<Velmora::IPlatformCloudSave> cloudSave,
		std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler,
		std::shared_ptr<ISaveAnalytics> analytics);
	~DataPersistenceService() override;

	// Ends when the save is ready. Throws IncompatibleDataException when a newer game wrote it, FileException when it
	// cannot be opened.
	Task<> Initialize(std::string accountId, CancellationToken cancellation);
	bool isReady() const { return isReady_; }
	// Whoever works on the storages waits here before taking them.
	Task<> UntilReady(CancellationToken cancellation);
	// The comparison with the cloud copy has come to its end.
	bool cloudSyncDone = false;
	// While false, nothing is saved and nobody is told.
	bool saveEnabled = true;

	// These throw InvalidOperationException before the save is ready.

	// The live storage: the same object on every call.
	template<class T>
	std::shared_ptr<T> Load() {
		CheckReady("load");
		return saveData.Get<T>();
	}
	// The save has changed.
	void Save();
	template<class T>
	void Save(std::shared_ptr<T> data) {
		if (!saveEnabled) return;
		CheckReady("save");
		saveData.Set(std::move(data));
		Save();
	}
	// Begins to write at once, or as soon as the running write has ended.
	void ForceSave();

	// Raised when a write fails; once, until one succeeds again. The changes stay and are tried again.
	IEventBinder<>& savingFailed() { return savingFailed_; }

	// Empties the cloud copy and deletes the save on this device. Nothing is saved from then on, so the game must
	// restart. Fails, with everything as it was, when the cloud copy cannot be emptied or the service does not answer.
	Task<> DeleteSave();
	// Every storage starts anew, as a new object.
	void WipeSaveData();

	void Dispose() override;

private:
	void CheckReady(const char* purpose) const;
	bool maySave() const { return saveEnabled && !saveDisabled && !isDeleting; }
	Task<> DeleteCloudCopy();

	Task<> SyncAtStart(CancellationToken cancellation);
	// These say whether the run may publish its save.
	Task<bool> PerformCloudSync(CancellationToken cancellation);
	Task<bool> SyncCloudData(CancellationToken cancellation);
	Task<bool> FetchAndCompare(CancellationToken cancellation);
	Task<bool> AutoConflictResolution(CloudSaveResult cloud);
	void MarkCompared();
	Task<> OverrideCloudDataWithLocal();
	Task<> OverrideLocalDataWithCloud(std::shared_ptr<SaveData> cloudData);
	void RestartWith(const SaveData& save);

	Task<> StartAutoSavingJob(CancellationToken cancellationToken);
	bool IsWriteDue();
	bool HasChanges();
	void WriteSave(bool force);
	std::shared_ptr<const SaveSnapshot> BeginWriting();
	// Holds up the frame until the running write has ended.
	void FinishWriting();
	void StampOwner(SaveHeader& header) const;

	void OnAppStateChange(ApplicationState state);
	void OnGameRestart();

	const std::shared_ptr<Velmora::IPlatformCloudSave> cloudSave;
	const std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler;
	const std::shared_ptr<ISaveAnalytics> analytics;
	const std::shared_ptr<const VersionHandler> versionHandler;
	std::shared_ptr<LocalSaveHandler> localSaveHandler;
	std::shared_ptr<CloudSaveHandler> cloudSaveHandler;
	Disposables disposables;

	SaveData saveData;
	std::unique_ptr<SaveSummary> loadedSave; // as it was before this run, whose writes would make it look new
	BindableEvent<> savingFailed_;

	// Changes are counted, so that those made during a write are not taken for saved.
	std::uint64_t changes = 0;
	std::uint64_t writtenChanges = 0; // in the last write begun
	std::uint64_t savedChanges = 0; // safe on the disk
	double lastSaveTime = 0;

	bool isReady_ = false;
	bool saveDisabled = false;
	bool cloudSyncDisabled = true;
	bool performingCloudSync = false;
	bool isWriting = false;
	bool isFailing = false;
	bool isDeleting = false;
};

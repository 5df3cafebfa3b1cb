#pragma once

#include "game/save/LiveSave.h"
#include "velmora/base/events/Disposables.h"

namespace velmora {
class IPlatformCloudSave;
} // namespace velmora

namespace critters {

enum class ApplicationState : std::int32_t;
class CloudSaveHandler;
class CloudSync;
class ISaveAnalytics;
class PlatformAuthenticationHandler;

// Owns the player's save while the game runs. Backend clients load its storages, change them directly and then call
// Save, which sets a dirty flag. A changed save is written at most every five seconds on a worker thread. When the app
// is paused, the remaining changes are written before the frame ends, since the system may kill a paused app.
//
// CloudSync compares the save with its cloud copy, and publishes it.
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
	// True once the save has been compared with its cloud copy in this run.
	bool cloudSyncDone() const;
	// True once the cloud copy turned out to be from a newer version of the game.
	bool isCloudCopyNewer() const;
	// True while the save has begun on this device and was never compared. The cloud may hold the player's real game.
	bool awaitsCloudComparison() const { return live && live->data.awaitsCloudComparison; }
	// If false, nothing is written.
	bool saveEnabled = true;

	// These throw InvalidOperationException before the save is ready.

	// Returns the live storage, which is the same object at every call.
	template<class T>
	std::shared_ptr<T> Load() {
		CheckReady("load");
		return live->data.Get<T>();
	}
	// Marks the save as changed.
	void Save();
	template<class T>
	void Save(std::shared_ptr<T> data) {
		if (!saveEnabled) return;
		CheckReady("save");
		live->data.Set(std::move(data));
		Save();
	}
	// Starts writing immediately, or as soon as the running write has ended.
	void ForceSave();
	// The same, and waits for the end. Returns whether everything is on the disk.
	bool TrySave();

	// Raised when a write fails, but not again until a write has succeeded. The changes are kept and written later.
	IEventBinder<>& savingFailed() { return savingFailed_; }

	// Raised when two games have met while this one was played, and it went on. After a restart, the preference
	// playedElsewhere tells.
	IEventBinder<>& gamesMet() { return gamesMet_; }

	// Empties the cloud copy and deletes the local save. Nothing is saved afterwards, so the game must be restarted.
	// If the cloud copy cannot be emptied, it throws and the save stays.
	Task<> DeleteSave();
	// Replaces every storage by a new one. Other devices give way to the new game.
	void WipeSaveData();

	void Dispose() override;

private:
	void CheckReady(const char* purpose) const;
	Task<> SyncAtStart(CancellationToken cancellation);
	Task<> StartAutoSavingJob(CancellationToken cancellationToken);
	void WriteSave(bool force);
	void SetUpAnalytics();
	Task<> DeleteCloudCopy();

	void OnAppStateChange(ApplicationState state);
	void OnGameRestart();

	const std::shared_ptr<IPlatformCloudSave> cloudSave;
	const std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler;
	const std::shared_ptr<ISaveAnalytics> analytics;
	std::shared_ptr<LiveSave> live;
	std::shared_ptr<CloudSaveHandler> cloudSaveHandler;
	std::shared_ptr<CloudSync> cloudSync;
	Disposables disposables;
	BindableEvent<> savingFailed_;
	BindableEvent<> gamesMet_;
	bool isReady_ = false;
};

} // namespace critters

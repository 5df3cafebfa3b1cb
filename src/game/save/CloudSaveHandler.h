#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/cloudsave/IPlatformCloudSave.h"

namespace critters {

class SaveData;
class SaveSnapshot;
class VersionHandler;

// The result of fetching the cloud copy. If it fails, the error is empty when there was no network connection.
struct CloudSaveResult {
	bool success = false;
	std::optional<CloudSaveError> error = {};
	std::shared_ptr<SaveData> saveData = {};          // migrated to the present schema
	std::optional<std::int64_t> localTimestamp = {};  // of the last publish from this device
	std::optional<std::int64_t> serverTimestamp = {}; // of the document
	JsonValue body = {}; // as the service sent it
};

// Publishes the save to the platform's cloud service: one document without the storages that belong to the device.
// Publishing is allowed once the sync at the start of the game has succeeded. At most one request runs at a time, and
// there is at most one every 300 seconds unless forced. What cannot be sent is dropped, since the next publish contains
// everything.
class CloudSaveHandler : public Owned {
public:
	// Nothing is published for a player other than the one with this account.
	CloudSaveHandler(std::string accountId, std::shared_ptr<IPlatformCloudSave> cloudSave,
		std::shared_ptr<const VersionHandler> versionHandler);

	// Fails if the document cannot be read.
	Task<CloudSaveResult> Load(CancellationToken cancellationToken);
	void Save(std::shared_ptr<const SaveSnapshot> save, bool force);
	// Publishes the last save if that has not happened yet. Without it, another device would go on from an older one.
	void SaveHeldBack();
	// Publishes as soon as possible, even if the sync has not succeeded.
	Task<> ForceSave(std::shared_ptr<const SaveSnapshot> save);
	// Publishes the save that the sync has selected; this needs no permission. Returns whether the service accepted
	// it.
	Task<bool> PublishDecidedSave(std::shared_ptr<const SaveSnapshot> save);
	// Replaces the document by an empty save, which begins the new game of this number. Throws
	// InvalidOperationException if the service refuses.
	Task<> Delete(std::int32_t newGames, CancellationToken cancellation = {});

	bool isPublishing() const { return isPublishing_; }
	void FinishPublishing() { isPublishing_ = false; }
	// True if this device has published a save of the player before.
	bool hasPublished() const { return lastCloudSaveTimestamp != 0; }
	bool synced() const { return synced_; }
	void SetSynced() { synced_ = true; }

private:
	bool CanPublish() const;
	Task<bool> PublishAsync(std::shared_ptr<const SaveSnapshot> save, bool force);

	const std::string accountId;
	const std::shared_ptr<IPlatformCloudSave> cloudSave;
	const std::shared_ptr<const VersionHandler> versionHandler;
	std::shared_ptr<const SaveSnapshot> heldBack; // null once the last save is published
	std::int64_t lastPublishTime = 0; // in whole seconds of running time
	std::int64_t lastCloudSaveTimestamp;
	bool isPublishing_ = false;
	bool synced_ = false;
};

} // namespace critters

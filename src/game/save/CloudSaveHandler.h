#pragma once

#include "engine/tasks/Task.h"
#include "platform/cloudsave/IPlatformCloudSave.h"

class SaveData;
class SaveSnapshot;
class VersionHandler;

// A fetched cloud copy. Without success there is an error, or none at all when the network was not connected.
struct CloudSaveResult {
	bool success = false;
	std::optional<Velmora::CloudSaveError> error = {};
	std::shared_ptr<SaveData> saveData = {};          // in the present schema
	std::optional<std::int64_t> localTimestamp = {};  // of the last publish from this device
	std::optional<std::int64_t> serverTimestamp = {}; // of the document
	JsonValue body = {}; // as the service sent it
};

// Keeps the copy of the save in the platform's cloud: one document, without what belongs to the device. It is published
// only once the sync at the start of the game has allowed it, one at a time, and every 300 seconds at most unless
// forced. What cannot be sent now is dropped, as the next publish carries everything.
class CloudSaveHandler : public Owned {
public:
	CloudSaveHandler(
		std::shared_ptr<Velmora::IPlatformCloudSave> cloudSave, std::shared_ptr<const VersionHandler> versionHandler);

	// Fails when the copy cannot be used.
	Task<CloudSaveResult> Load(CancellationToken cancellationToken);
	void Save(std::shared_ptr<const SaveSnapshot> save, bool force);
	// Publishes as soon as that is possible, whether the sync has allowed it or not.
	Task<> ForceSave(std::shared_ptr<const SaveSnapshot> save);
	// Publishes what the sync decided on, which needs no permission. Says whether the service took it.
	Task<bool> PublishDecidedSave(std::shared_ptr<const SaveSnapshot> save);
	// Replaces the document by an empty save. Throws InvalidOperationException when the service refuses.
	Task<> Delete(CancellationToken cancellation = {});

	bool isPublishing() const { return isPublishing_; }
	void FinishPublishing() { isPublishing_ = false; }
	bool synced() const { return synced_; }
	void SetSynced() { synced_ = true; }

private:
	bool CanPublish() const;
	Task<bool> PublishAsync(std::shared_ptr<const SaveSnapshot> save, bool force);

	const std::shared_ptr<Velmora::IPlatformCloudSave> cloudSave;
	const std::shared_ptr<const VersionHandler> versionHandler;
	std::int64_t lastPublishTime = 0; // in whole seconds of running time
	std::int64_t lastCloudSaveTimestamp;
	bool isPublishing_ = false;
	bool synced_ = false;
};

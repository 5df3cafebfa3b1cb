#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/cloudsave/IPlatformCloudSave.h"

namespace critters {

class SaveData;
class SaveSnapshot;
struct SaveHeader;
class VersionHandler;

// The result of fetching the cloud copy.
struct CloudSaveResult {
	bool success = false;
	bool isMissing = false;                   // there is no copy, and it is certain
	bool isNewer = false;                     // only a newer version of the game can read it
	std::shared_ptr<SaveData> saveData = {};  // migrated to the present schema
};

// The save's copy in the platform's cloud service: one document without the storages that belong to the device. When it
// may be read or replaced is up to CloudSync.
class CloudSaveHandler : public Owned {
public:
	// Nothing is published for a player other than the one with this account.
	CloudSaveHandler(std::string accountId, std::shared_ptr<IPlatformCloudSave> cloudSave,
		std::shared_ptr<const VersionHandler> versionHandler);

	// Failures are logged. isNewAccount tells whether this run has created the account, so that there can be no copy.
	// One older than the known version, such as that of a cache, is a failure until the service has confirmed it.
	Task<CloudSaveResult> Load(bool isNewAccount, std::int64_t knownVersion, CancellationToken cancellationToken);
	// Replaces the document, and returns its new version, or 0 if the service refuses.
	Task<std::int64_t> Save(std::shared_ptr<const SaveSnapshot> save);
	// Replaces the document by an empty save, which counts as a new game that was begun after the present one. Throws
	// InvalidOperationException if the service refuses.
	Task<> Delete(SaveHeader present, CancellationToken cancellation = {});

private:
	// That the copy is gone, or that an old one is back.
	static bool IsSaidAgain();

	const std::string accountId;
	const std::shared_ptr<IPlatformCloudSave> cloudSave;
	const std::shared_ptr<const VersionHandler> versionHandler;
	bool isPublishing = false;
	bool hadCopy = false; // of this or another device, in this run
};

} // namespace critters

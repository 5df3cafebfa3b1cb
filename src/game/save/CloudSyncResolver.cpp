#include "game/save/CloudSyncResolver.h"

#include "base/Exception.h"
#include "game/logging/AppLogger.h"
#include "game/save/SaveData.h"

bool CloudSyncResolver::IsFromSupport(const SaveHeader& save) { return save.deviceId == "support"; }

ResolverResult CloudSyncResolver::ResolveCloudSyncConflict(const SaveHeader& localSave, const SaveHeader* remoteSave) {
	try {
		return Decide(localSave, remoteSave);
	} catch (const std::exception&) {
		const ExceptionText failure = Describe(std::current_exception());
		AppLogger::Error(failure.message + " " + failure.stack);
		return ResolverResult::Error;
	}
}

ResolverResult CloudSyncResolver::Decide(const SaveHeader& localSave, const SaveHeader* remoteSave) {
	if (!remoteSave) {
		AppLogger::BreadCrumb("Cloud data is not exist. Use local data.");
		return ResolverResult::KeepLocalData;
	}
	if (IsFromSupport(*remoteSave)) {
		AppLogger::Warn("Local data is overriden by support.");
		return ResolverResult::KeepCloudData;
	}
	if (remoteSave->accountId != localSave.accountId) {
		AppLogger::Warn("Account id changed, use cloud data.");
		return ResolverResult::KeepCloudData;
	}
	if (localSave.timestamp >= remoteSave->timestamp) return ResolverResult::KeepLocalData;
	AppLogger::BreadCrumb("Remote data is newer than local data.");
	return ResolverResult::KeepCloudData;
}

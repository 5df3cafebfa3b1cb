#include "game/save/CloudSyncResolver.h"

#include "base/Exception.h"
#include "game/logging/AppLogger.h"
#include "game/save/PlayerStorage.h"

namespace critters {

namespace {

using enum ResolverResult;

constexpr const char* Caller = "ResolveCloudSyncConflict";

bool IsAhead(const SaveSummary& save, const SaveSummary& other) { return other.highestStage < save.highestStage; }

// After the device's clock was set back, the copy that this save is based on looks newer than the save itself.
bool GrewFrom(const SaveSummary& local, const SaveSummary& remote) {
	return remote.timestamp == local.timestampBeforeRewind ||
		(remote.timestamp < local.timestampBeforeRewind && remote.deviceId == local.deviceId);
}

// The later save comes from another device and has less progress, so it was written without knowledge of the earlier
// one.
bool HasMissed(const SaveSummary& later, const SaveSummary& earlier) {
	return later.timestamp >= earlier.timestamp && later.deviceId != earlier.deviceId && IsAhead(earlier, later);
}

// Exactly one of the saves has lost a storage. It must not replace the complete one.
ResolverResult DecideOnDamage(const SaveSummary& local, const SaveSummary& remote) {
	if (local.hasLostStorage) {
		AppLogger::Warn("Local data is damaged, use cloud data.", Caller);
		return KeepCloudData;
	}
	// A new save that was never written has nothing to lose.
	if (!local.wasWritten()) return KeepCloudData;
	AppLogger::Warn("Cloud data is damaged, use local data.", Caller);
	const bool cloudHoldsMore = local.awaitsCloudComparison && !IsAhead(local, remote);
	return cloudHoldsMore ? Error : KeepLocalData;
}

ResolverResult Decide(const SaveSummary& local, const SaveSummary& remote) {
	if (local.hasLostStorage != remote.hasLostStorage) return DecideOnDamage(local, remote);
	if (CloudSyncResolver::IsFromSupport(remote)) {
		AppLogger::Warn("Local data is overriden by support.", Caller);
		return KeepCloudData;
	}
	if (remote.accountId != local.accountId) {
		AppLogger::Warn("Account id changed, use cloud data.", Caller);
		return KeepCloudData;
	}
	if (local.awaitsCloudComparison) {
		AppLogger::BreadCrumb("Local data was never compared with the cloud, use the one that got further.", Caller);
		return IsAhead(local, remote) ? KeepLocalData : KeepCloudData;
	}
	if (HasMissed(local, remote)) {
		AppLogger::BreadCrumb("Local data missed the progress of another device, use cloud data.", Caller);
		return KeepCloudData;
	}
	if (local.timestamp >= remote.timestamp || GrewFrom(local, remote)) return KeepLocalData;
	AppLogger::BreadCrumb("Remote data is newer than local data.", Caller);
	return KeepCloudData;
}

} // namespace

SaveSummary SaveSummary::Of(SaveData& save) {
	// Get would create a missing storage.
	const bool hasPlayer = save.storages().ValueOr(&StorageTypeOf<PlayerStorage>, nullptr) != nullptr;
	return {save.header(), hasPlayer ? save.Get<PlayerStorage>()->highestAchievedStage : AreaIndex()};
}

bool CloudSyncResolver::IsFromSupport(const SaveHeader& save) { return save.deviceId == "support"; }

bool CloudSyncResolver::MayLoseProgress(const SaveSummary& localSave, const SaveSummary& remoteSave) {
	return localSave.hasLostStorage || remoteSave.hasLostStorage || HasMissed(localSave, remoteSave) ||
		HasMissed(remoteSave, localSave) || (localSave.awaitsCloudComparison && localSave.wasWritten());
}

ResolverResult CloudSyncResolver::ResolveCloudSyncConflict(
	const SaveSummary& localSave, const SaveSummary* remoteSave) {
	try {
		if (remoteSave) return Decide(localSave, *remoteSave);
		AppLogger::BreadCrumb("Cloud data is not exist. Use local data.");
		return KeepLocalData;
	} catch (const std::exception&) {
		const ExceptionText failure = Describe(std::current_exception());
		AppLogger::Error(failure.message + " " + failure.stack);
		return Error;
	}
}

} // namespace critters

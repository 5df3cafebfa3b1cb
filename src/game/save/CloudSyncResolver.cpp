#include "game/save/CloudSyncResolver.h"

#include "game/logging/AppLogger.h"
#include "game/save/PlayerStorage.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Text.h"

#include <algorithm>

namespace critters {

namespace {

using enum ResolverResult;

constexpr const char* Caller = "ResolveCloudSyncConflict";

bool IsAhead(const SaveSummary& save, const SaveSummary& other) { return other.highestStage < save.highestStage; }

// A save without an owner was written while the account was unknown. The copy that a deletion leaves in the cloud has
// no owner either.
bool HasOtherOwner(const SaveSummary& local, const SaveSummary& remote) {
	return !IsBlank(local.accountId.value_or("")) && remote.wasWritten() && remote.accountId != local.accountId;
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

// Times are compared only if neither save goes back to the other, since the clock of a device can be set back.
bool IsLater(const SaveSummary& local, const SaveSummary& remote) {
	if (local.awaitsCloudComparison) return false;
	if (CloudSyncResolver::Includes(local, remote)) return true;
	return !CloudSyncResolver::Includes(remote, local) && local.timestamp >= remote.timestamp;
}

ResolverResult Decide(const SaveSummary& local, const SaveSummary& remote) {
	if (local.hasLostStorage != remote.hasLostStorage) return DecideOnDamage(local, remote);
	if (CloudSyncResolver::IsFromSupport(remote)) {
		AppLogger::Warn("Local data is overriden by support.", Caller);
		return KeepCloudData;
	}
	if (HasOtherOwner(local, remote)) {
		AppLogger::Warn("Account id changed, use cloud data.", Caller);
		return KeepCloudData;
	}
	if (local.newGames != remote.newGames) {
		AppLogger::BreadCrumb("The player has begun anew, use the new game.", Caller);
		return local.newGames > remote.newGames ? KeepLocalData : KeepCloudData;
	}
	if (IsAhead(local, remote)) return KeepLocalData;
	if (IsAhead(remote, local)) {
		AppLogger::BreadCrumb("Remote data got further than local data.", Caller);
		return KeepCloudData;
	}
	if (IsLater(local, remote)) return KeepLocalData;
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

bool CloudSyncResolver::Includes(const SaveHeader& save, const SaveHeader& other) {
	if (other.timestamp == 0) return true; // it holds nothing
	if (save.newGames != other.newGames || save.awaitsCloudComparison || other.awaitsCloudComparison) return false;
	// Older versions did not count.
	if (other.writes.empty()) return save.deviceId == other.deviceId && save.timestamp >= other.timestamp;
	return std::ranges::all_of(
		other.writes, [&save](const auto& device) { return save.writes.ValueOr(device.key, 0) >= device.value; });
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

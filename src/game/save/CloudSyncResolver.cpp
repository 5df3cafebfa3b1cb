#include "game/save/CloudSyncResolver.h"

#include "game/logging/AppLogger.h"
#include "game/save/storages/PlayerStorage.h"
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
bool HasOtherOwner(const SaveHeader& local, const SaveHeader& remote) {
	return !IsBlank(local.accountId.value_or("")) && remote.timestamp != 0 && remote.accountId != local.accountId;
}

// Nobody has replaced the copy since the save was last compared with it.
bool IsKnown(const SaveHeader& local, const SaveHeader& remote) {
	return local.cloudVersion != 0 && local.cloudVersion == remote.cloudVersion;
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

// A deletion that failed here may have reached the service all the same. Its new game was not begun on purpose. And an
// empty copy gives way to the new game that the player has begun after a deletion, before the service answered.
std::int32_t NewGames(const SaveSummary& local, const SaveSummary& remote) {
	const bool isUnwanted = local.deletionFailed && remote.newGames == local.newGames + 1;
	const bool isBegun = !remote.wasWritten() && local.wasWritten() && local.awaitsCloudComparison;
	return isUnwanted || isBegun ? std::max(local.newGames, remote.newGames) : local.newGames;
}

// Both saves were played without the other.
bool WinsConflict(const SaveSummary& local, const SaveSummary& remote, const Divergence& writes) {
	if (IsAhead(local, remote)) return true;
	if (IsAhead(remote, local)) {
		AppLogger::BreadCrumb("Remote data got further than local data.", Caller);
		return false;
	}
	if (local.awaitsCloudComparison) return false;
	// The one that was played longer. The clock of a device can be wrong.
	if (writes.local != writes.cloud) return writes.local > writes.cloud;
	return local.timestamp >= remote.timestamp;
}

ResolverResult Resolve(const SaveSummary& local, const SaveSummary& remote) {
	if (local.hasLostStorage != remote.hasLostStorage) return DecideOnDamage(local, remote);
	if (IsKnown(local, remote)) return KeepLocalData;
	if (CloudSyncResolver::IsFromSupport(remote)) {
		AppLogger::Warn("Local data is overriden by support.", Caller);
		return KeepCloudData;
	}
	if (HasOtherOwner(local, remote)) {
		AppLogger::Warn("Account id changed, use cloud data.", Caller);
		return KeepCloudData;
	}
	if (const std::int32_t newGames = NewGames(local, remote); newGames != remote.newGames) {
		AppLogger::BreadCrumb("The player has begun anew, use the new game.", Caller);
		return newGames > remote.newGames ? KeepLocalData : KeepCloudData;
	}
	const Divergence writes = CloudSyncResolver::Compare(local, remote);
	if (writes.cloud == 0) return KeepLocalData;
	if (writes.local > 0 && WinsConflict(local, remote, writes)) return KeepLocalData;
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

Divergence CloudSyncResolver::Compare(const SaveHeader& localSave, const SaveHeader& remoteSave) {
	// A device counts the writes for each of its accounts from one, and again after a deletion.
	const bool isAfterDeletion = localSave.deletionFailed && remoteSave.newGames > localSave.newGames;
	const bool areRelated = !HasOtherOwner(localSave, remoteSave) && !isAfterDeletion;
	const auto shared = [&](const std::string& device) { return areRelated ? localSave.SharedWrites(device) : 0; };
	Divergence found;
	for (const auto& [device, count] : localSave.writes) {
		found.local += count - std::min(shared(device), remoteSave.writes.ValueOr(device, 0));
	}
	if (IsKnown(localSave, remoteSave)) return found;
	for (const auto& [device, count] : remoteSave.writes) {
		found.cloud += std::max<std::int64_t>(0, count - shared(device));
	}
	return found;
}

ResolverResult CloudSyncResolver::ResolveCloudSyncConflict(
	const SaveSummary& localSave, const SaveSummary* remoteSave) {
	try {
		if (remoteSave) return Resolve(localSave, *remoteSave);
		AppLogger::BreadCrumb("Cloud data is not exist. Use local data.");
		return KeepLocalData;
	} catch (const std::exception&) {
		const ExceptionText failure = Describe(std::current_exception());
		AppLogger::Error(failure.message + " " + failure.stack);
		return Error;
	}
}

CloudMeeting CloudSyncResolver::Decide(
	const SaveSummary& localSave, const SaveSummary& remoteSave, PlayerState player) {
	using enum CloudMeeting::Step;
	const ResolverResult winner = ResolveCloudSyncConflict(localSave, &remoteSave);
	if (winner == Error) return {};
	const bool isLocalKept = winner == KeepLocalData;
	const SaveHeader& replaced = isLocalKept ? static_cast<const SaveHeader&>(remoteSave) : localSave;
	const Divergence writes = Compare(localSave, remoteSave);
	const bool isConflict = (isLocalKept ? writes.cloud : writes.local) > 0;
	const bool isNewGame = localSave.newGames != remoteSave.newGames;

	if (isLocalKept && !isConflict && !isNewGame && writes.local == 0) return {.step = Agree};
	const bool mayAct = player == PlayerState::ComesIn || (isLocalKept ? !isConflict : player == PlayerState::IsAway);
	if (!mayAct) return {};
	const bool needsBackup = replaced.timestamp != 0 && (isConflict || isNewGame);
	const bool isKnown = IsFromSupport(remoteSave) || (isLocalKept && !isConflict);
	return {isLocalKept ? Publish : TakeCopy, needsBackup, needsBackup && !isKnown};
}

} // namespace critters

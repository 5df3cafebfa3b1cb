#include "game/save/CloudSyncResolver.h"

#include "game/logging/AppLogger.h"
#include "game/save/storages/PlayerStorage.h"
#include "velmora/base/Exception.h"
#include "velmora/base/text/Text.h"

#include <algorithm>
#include <tuple>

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

// The player has deleted the account and begun anew, before the service answered with the emptied copy.
bool IsBegunAfterDeletion(const SaveSummary& local, const SaveSummary& remote) {
	return !remote.wasWritten() && local.wasWritten() && local.awaitsCloudComparison;
}

// The rule of this folder's guide.
bool Wins(const SaveSummary& local, const SaveSummary& remote) {
	const Divergence played = CloudSyncResolver::Compare(local, remote);
	const bool isPlayed = played.local > 0;
	if (isPlayed != (played.cloud > 0)) return isPlayed;
	// Where neither was played, the player has deleted the account, and the game ended before the service answered.
	if (local.newGames != remote.newGames) return local.newGames > remote.newGames;
	if (!isPlayed) {
		// The device does not know its own copy if the answer to the publish was lost.
		const bool isOwn = local.deviceId == remote.deviceId;
		return isOwn ? !IsAhead(remote, local) : IsAhead(local, remote);
	}
	if (IsAhead(local, remote) || IsAhead(remote, local)) return IsAhead(local, remote);
	if (local.awaitsCloudComparison) return false;
	// The clock of a device can be wrong.
	if (played.local != played.cloud) return played.local > played.cloud;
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
	if (IsBegunAfterDeletion(local, remote) || Wins(local, remote)) return KeepLocalData;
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
	// A device counts the writes for each of its accounts from one.
	const bool areRelated = !HasOtherOwner(localSave, remoteSave);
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
	const SaveSummary& localSave, const SaveSummary& remoteSave, MeetingMoment moment) {
	using enum MeetingMoment;
	using enum CloudMeeting::Step;
	using enum CloudMeeting::Loss;
	const ResolverResult winner = ResolveCloudSyncConflict(localSave, &remoteSave);
	if (winner == Error) return {};
	const bool isLocalKept = winner == KeepLocalData;
	const auto& [kept, replaced] = isLocalKept ? std::tie(localSave, remoteSave) : std::tie(remoteSave, localSave);
	const Divergence played = Compare(localSave, remoteSave);
	// There is nothing to lose in a save that was never written, or that a deletion has emptied.
	const bool isConflict = replaced.wasWritten() && (isLocalKept ? played.cloud : played.local) > 0;

	const bool mayTakeCopy = moment == Opens || moment == ComesIn;
	// A computer also wakes up by itself, with a game that went on all day.
	const bool mayReplacePlay = moment == ComesIn || moment == Leaves;
	if (isLocalKept ? isConflict && !mayReplacePlay : !mayTakeCopy) return {};
	if (mayTakeCopy && isLocalKept && !isConflict && played.local == 0 && !IsAhead(kept, replaced))
		return {.step = Agree};
	CloudMeeting meeting{.step = isLocalKept ? Publish : TakeCopy};
	if (!replaced.wasWritten()) return meeting;
	// Such as the first minute on a new phone, before the service has answered.
	const bool isJustBegun = !isLocalKept && localSave.awaitsCloudComparison && played.local == 0;
	if (IsAhead(replaced, kept) || isJustBegun) meeting.loss = IdleProgress;
	if (isConflict || (localSave.newGames != remoteSave.newGames && !isJustBegun)) meeting.loss = Play;
	meeting.isNews = meeting.loss == Play && !IsFromSupport(remoteSave) && (isConflict || !isLocalKept);
	return meeting;
}

} // namespace critters

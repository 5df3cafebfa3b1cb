#pragma once

#include "base/Enum.h"
#include "game/campaign/AreaIndex.h"
#include "game/save/SaveData.h"

namespace critters {

ENUM(ResolverResult, KeepLocalData, KeepCloudData, Error);

// The properties of a save that conflict resolution depends on.
struct SaveSummary : SaveHeader {
	AreaIndex highestStage;

	static SaveSummary Of(SaveData& save);
	bool wasWritten() const { return timestamp != 0; }
};

// Conflict resolution between the local save and its cloud copy. If both are complete and have a common history, the
// later one wins. The time is not used if a save is damaged, if the local save began without knowledge of the cloud
// copy, or if it has less progress than another device has published.
class CloudSyncResolver {
public:
	// Customer support can replace a player's save. Such a save always wins.
	static bool IsFromSupport(const SaveHeader& save);
	// True if the save that loses may contain progress that the other never had. Both should be backed up then.
	static bool MayLoseProgress(const SaveSummary& localSave, const SaveSummary& remoteSave);
	// Without a cloud copy the local save is kept. Error means that neither save may replace the other. Never throws:
	// exceptions are logged and return Error.
	static ResolverResult ResolveCloudSyncConflict(const SaveSummary& localSave, const SaveSummary* remoteSave);
};

} // namespace critters

#pragma once

#include "game/campaign/AreaIndex.h"
#include "game/save/SaveData.h"
#include "velmora/base/Enum.h"

namespace critters {

ENUM(ResolverResult, KeepLocalData, KeepCloudData, Error);

// The properties of a save that conflict resolution depends on.
struct SaveSummary : SaveHeader {
	AreaIndex highestStage;

	static SaveSummary Of(SaveData& save);
	bool wasWritten() const { return timestamp != 0; }
};

// Conflict resolution between the local save and its cloud copy, which another device may have written. Both devices
// follow the same rule: a game that the player began anew on purpose wins over the former one, then the one that got
// further in the campaign, then the later one.
class CloudSyncResolver {
public:
	// Customer support can replace a player's save. Such a save always wins.
	static bool IsFromSupport(const SaveHeader& save);
	// True if the save goes back to the other, so that nothing is lost when it replaces it.
	static bool Includes(const SaveHeader& save, const SaveHeader& other);
	// Without a cloud copy the local save is kept. Error means that neither save may replace the other. Never throws:
	// exceptions are logged and return Error.
	static ResolverResult ResolveCloudSyncConflict(const SaveSummary& localSave, const SaveSummary* remoteSave);
};

} // namespace critters

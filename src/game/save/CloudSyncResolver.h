#pragma once

#include "base/Enum.h"
#include "game/campaign/AreaIndex.h"
#include "game/save/SaveData.h"

ENUM(ResolverResult, KeepLocalData, KeepCloudData, Error);

// All that the conflict rule asks of a save.
struct SaveSummary : SaveHeader {
	AreaIndex highestStage;

	static SaveSummary Of(SaveData& save);
	bool wasWritten() const { return timestamp != 0; }
};

// Decides whether the device's save or its cloud copy counts. Between two whole saves of one history the later wins.
// Time says nothing about a damaged save, about one that began on this device without knowing the cloud copy, or about
// one that is behind what another device has published.
class CloudSyncResolver {
public:
	// Support can put a save in place for a player, which wins whatever the times say.
	static bool IsFromSupport(const SaveHeader& save);
	// Whether the loser may hold progress that the winner never had, so that both deserve a backup.
	static bool MayLoseProgress(const SaveSummary& localSave, const SaveSummary& remoteSave);
	// Without a cloud copy the device's save stays. Error: neither may replace the other. Never throws: what goes wrong
	// is logged and gives Error.
	static ResolverResult ResolveCloudSyncConflict(const SaveSummary& localSave, const SaveSummary* remoteSave);
};

#pragma once

#include "base/Enum.h"

struct SaveHeader;

ENUM(ResolverResult, KeepLocalData, KeepCloudData, Error);

// Decides whether the device's save or its cloud copy counts.
class CloudSyncResolver {
public:
	// Support can put a save in place for a player, which wins whatever the times say.
	static bool IsFromSupport(const SaveHeader& save);
	// Without a cloud copy the device's save stays. Never throws: what goes wrong is logged and gives Error.
	static ResolverResult ResolveCloudSyncConflict(const SaveHeader& localSave, const SaveHeader* remoteSave);

private:
	static ResolverResult Decide(const SaveHeader& localSave, const SaveHeader* remoteSave);
};

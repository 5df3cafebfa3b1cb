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

// How many writes each of two saves holds that the other does not go back to. Where there are none, that save may be
// replaced by the other, and nothing is lost.
struct Divergence {
	std::int64_t local = 0;
	std::int64_t cloud = 0;
};

// What the player is doing when the save meets its cloud copy.
enum class PlayerState {
	ComesIn, // has just started or resumed the game, so another save may still take its place
	IsBusy,  // plays, or is just leaving
	IsAway,  // has left the game open
};

// What happens when the save meets its cloud copy.
struct CloudMeeting {
	enum class Step {
		Agree,    // they are the same
		Publish,  // the save replaces the cloud copy
		TakeCopy, // the cloud copy replaces the save
		Wait,     // neither; they are compared again when the player comes in the next time
	} step = Step::Wait;
	bool needsBackup = false; // whatever is replaced holds something that would be lost
	bool isNews = false;      // the player does not know of it yet
};

// The rule for every moment at which the save meets its cloud copy; see this folder's guide. All devices follow it, so
// they agree on the save that goes on.
class CloudSyncResolver {
public:
	// Customer support can replace a player's save. Such a save always wins.
	static bool IsFromSupport(const SaveHeader& save);
	static Divergence Compare(const SaveHeader& localSave, const SaveHeader& remoteSave);
	// Without a cloud copy the local save is kept. Error means that neither save may replace the other. Never throws:
	// exceptions are logged and return Error.
	static ResolverResult ResolveCloudSyncConflict(const SaveSummary& localSave, const SaveSummary* remoteSave);
	static CloudMeeting Decide(const SaveSummary& localSave, const SaveSummary& remoteSave, PlayerState player);
};

} // namespace critters

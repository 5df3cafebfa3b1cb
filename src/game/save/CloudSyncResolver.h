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

// How much each of two saves holds that was played, and that the other does not go back to. Where there is nothing,
// that save may be replaced by the other.
struct Divergence {
	std::int64_t local = 0;
	std::int64_t cloud = 0;
};

// When the save meets its cloud copy.
enum class MeetingMoment {
	Opens,   // the game has just started or resumed, so that another save may take the place of this one
	ComesIn, // the same, and the player has touched it
	Leaves,  // the player may go on elsewhere
	InPassing,
};

// What happens when the save meets its cloud copy.
struct CloudMeeting {
	enum class Step {
		Agree,    // the copy holds what was played
		Publish,  // the save replaces the cloud copy
		TakeCopy, // the cloud copy replaces the save
		Wait,     // neither; they are compared again when the player comes in the next time
	} step = Step::Wait;
	// What would be lost with the save that is replaced, so it needs a backup.
	enum class Loss { Nothing, IdleProgress, Play } loss = Loss::Nothing;
	bool isNews = false; // the player does not know of it yet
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
	static CloudMeeting Decide(const SaveSummary& localSave, const SaveSummary& remoteSave, MeetingMoment moment);
};

} // namespace critters

#pragma once

#include "game/save/Presence.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/tasks/Task.h"

#include <memory>

namespace critters {

class CloudSaveHandler;
struct CloudSaveResult;
class LiveSave;
class PlatformAuthenticationHandler;

// Brings the save and its cloud copy together whenever the player comes in, and before anything is published. Each
// meeting fetches the copy, lets CloudSyncResolver decide, and carries that out; there is one at a time.
class CloudSync : public Owned {
public:
	CloudSync(std::shared_ptr<LiveSave> live, std::shared_ptr<CloudSaveHandler> cloud,
		std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler, CancellationToken cancellation);

	// The player starts or resumes the game, or comes back to an open window. Only then may another save take the place
	// of this one. Ends with the meeting, or at once if one is under way.
	Task<> ComeIn();
	// The player leaves, and the system may end the app soon. So all changes are on the disk when it returns.
	void Leave();
	// Once a frame: notices who comes and goes, and repeats a look until the player knows which game goes on.
	void Watch();
	// The save has changed. Its copy follows at most every 300 seconds, unless forced.
	void Publish(bool force);

	// Raised when the save wins over a copy that was played without it.
	IEventBinder<>& gamesMet() { return gamesMet_; }
	// True once the save and its copy have met in this run.
	bool hasMet() const { return hasMet_; }
	// True once another device has published with a newer version of the game. Until this one is updated, too, the save
	// and its copy cannot meet.
	bool isCopyNewer() const { return isCopyNewer_; }
	// Set when the game begins to use the storages of the save. From then on, another save is taken by a restart.
	bool isInUse = false;

private:
	Task<> Meet();
	Task<> FetchAndDecide();
	Task<CloudSaveResult> Fetch();
	void KeepSave(const SaveData& copy, const CloudMeeting& meeting);
	void TakeCopy(const SaveData& copy, const CloudMeeting& meeting);
	Task<> PublishSave();
	Task<> RepeatUpload();
	void GiveWay(const SaveData& replaced, const SaveData& successor, const CloudMeeting& meeting);
	bool HasJustLooked() const;

	const std::shared_ptr<LiveSave> live;
	const std::shared_ptr<CloudSaveHandler> cloud;
	const std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler;
	const CancellationToken cancellation;

	Presence presence;
	// At the cloud copy. All times are in seconds of uptime, which goes on while the device sleeps.
	struct Look {
		int arrival = -1; // since which it was asked for
		double end = 0; // also of one that has failed
		bool isSettled = false; // it is known which game goes on
	} lastLook;
	double nextPublish = 0; // unless forced

	BindableEvent<> gamesMet_;
	std::uint64_t publishedChanges = 0;
	int failedUploads = 0; // since a meeting was last asked for
	bool hasMet_ = false;
	bool isCopyNewer_ = false;
	bool isMeeting = false;
	bool isWanted = false; // another meeting, after the present one
};

} // namespace critters

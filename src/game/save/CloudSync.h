#pragma once

#include "game/save/CloudSyncResolver.h"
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
	// Once a frame: notices who comes and goes, and a network or a sign-in that was late.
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
	void Arrive();
	void EndPlay();
	Task<> Meet();
	Task<> FetchAndDecide();
	Task<CloudSaveResult> Fetch();
	Task<> KeepSave(std::shared_ptr<SaveData> copy, CloudMeeting meeting);
	void TakeCopy(const SaveData& copy, const CloudMeeting& meeting);
	Task<> PublishSave();
	void MarkMet();
	void GiveWay(const SaveData& replaced, const SaveData& successor, const CloudMeeting& meeting);

	const std::shared_ptr<LiveSave> live;
	const std::shared_ptr<CloudSaveHandler> cloud;
	const std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler;
	const CancellationToken cancellation;

	BindableEvent<> gamesMet_;
	std::uint64_t publishedChanges = 0;
	int failedUploads = 0; // since a meeting was last asked for
	// In seconds of running time.
	double lastMeeting = 0;
	double cameIn;
	double lastTouch;
	double lastAnswer = 0; // in seconds of uptime, which goes on while the device sleeps

	bool isDue = true; // the player has come in, and nothing was fetched since
	bool isArriving = true; // it is open which game goes on, so nothing counts as play yet
	bool hasLeft = false;
	bool hasMet_ = false;
	bool isCopyNewer_ = false;
	bool couldMeet = false;
	bool isMeeting = false;
	bool isWantedAgain = false; // something has come up during the present meeting
};

} // namespace critters

#pragma once

#include "game/save/CloudSyncResolver.h"
#include "velmora/base/events/BindableEvent.h"
#include "velmora/engine/tasks/Task.h"

#include <memory>
#include <optional>

namespace critters {

class CloudSaveHandler;
class LiveSave;
class PlatformAuthenticationHandler;

// Brings the save and its cloud copy together whenever the player comes in, and before anything is published. Each
// meeting fetches the copy, lets CloudSyncResolver decide, and carries that out; there is one at a time.
class CloudSync : public Owned {
public:
	CloudSync(std::shared_ptr<LiveSave> live, std::shared_ptr<CloudSaveHandler> cloud,
		std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler, CancellationToken cancellation);

	// The player starts or resumes the game. Ends with the meeting.
	Task<> ComeIn();
	// The player leaves, and the system may end the app soon.
	void Leave();
	// Once a frame: notices the player who comes back to an open window, and a network or a sign-in that came late.
	void Watch();
	// The save has been written. Its copy follows at most every 300 seconds, unless forced.
	void Publish(bool force);

	// Raised when the save wins over a copy that was played without it.
	IEventBinder<>& gamesMet() { return gamesMet_; }
	// True once the save and its copy have met in this run.
	bool hasMet() const { return hasMet_; }
	// Set when the game begins to use the storages of the save. From then on, another save is taken by a restart.
	bool isInUse = false;

private:
	PlayerState player() const;
	Task<> Meet();
	Task<> FetchAndDecide();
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
	std::optional<std::uint64_t> publishedChanges; // none if the cloud may lack something that this run began with
	// In seconds of running time.
	double lastMeeting = 0;
	double cameIn = 0;
	double lastInput = 0;
	bool hasInput = false; // in this run
	bool hasLeft = false;

	bool hasMet_ = false;
	bool couldMeet = false;
	bool isMeeting = false;
	bool isWantedAgain = false; // something has come up during the present meeting
};

} // namespace critters

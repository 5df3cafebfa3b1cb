#include "game/save/CloudSync.h"

#include "game/account/NetworkConnection.h"
#include "game/account/PlatformAuthenticationHandler.h"
#include "game/events/GameRestartEvent.h"
#include "game/logging/AppLogger.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/save/CloudSaveHandler.h"
#include "game/save/LiveSave.h"
#include "game/save/SaveSnapshot.h"
#include "game/save/storages/PlayerProfileStorage.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/ui/Input.h"

namespace critters {

namespace {

// In seconds.
constexpr double PublishWindow = 300;
constexpr double AnswerLifetime = 10;
constexpr double Entrance = 60; // after coming in, for answers that are late
constexpr double Absence = 300; // without a touch

double Now() { return SystemClock::Current().runningTime(); }

bool CanMeet() { return PlatformAuthenticationHandler::authenticated() && NetworkConnection::isConnected(); }

bool IsTouched(const Input& input) {
	return !input.steps().empty() || input.heldPress() != 0 || !input.strokes().empty();
}

} // namespace

CloudSync::CloudSync(std::shared_ptr<LiveSave> live, std::shared_ptr<CloudSaveHandler> cloud,
	std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler, CancellationToken cancellation)
	: live(std::move(live)),
	  cloud(std::move(cloud)),
	  authenticationHandler(std::move(authenticationHandler)),
	  cancellation(std::move(cancellation)) {}

Task<> CloudSync::ComeIn() {
	hasLeft = false;
	cameIn = Now();
	co_await Meet();
}

void CloudSync::Leave() {
	hasLeft = true;
	if (live->changes() != publishedChanges) Publish(true);
}

void CloudSync::Watch() {
	if (IsTouched(Input::Current())) {
		const bool wasAway = Now() - std::max(lastInput, cameIn) >= Absence;
		lastInput = Now();
		hasInput = true;
		if (wasAway) ComeIn().Forget();
	}
	if (!hasMet_ && !couldMeet && CanMeet()) Meet().Forget();
}

void CloudSync::Publish(bool force) {
	if (force || Now() - lastMeeting >= PublishWindow) Meet().Forget();
}

PlayerState CloudSync::player() const {
	if (hasLeft) return PlayerState::IsBusy;
	if (!isInUse || Now() - cameIn < Entrance) return PlayerState::ComesIn;
	// A game that nobody has touched since it restarted into the copy stays as it is. Otherwise two open windows would
	// go on restarting each other.
	return hasInput && Now() - lastInput >= Absence ? PlayerState::IsAway : PlayerState::IsBusy;
}

Task<> CloudSync::Meet() {
	couldMeet = CanMeet();
	if (!couldMeet) co_return;
	isWantedAgain = isMeeting;
	if (isMeeting) co_return;
	isMeeting = true;
	const ScopeExit end([this] { isMeeting = false; });
	// The end of the app waits for uploads, and so for the question that comes before them.
	const PendingUpload upload;
	do {
		isWantedAgain = false;
		try {
			co_await FetchAndDecide();
		} catch (const std::exception&) {
			// For example, no backup could be written. Then neither replaces the other.
			AppLogger::Exception(Exception("Failed to perform cloud sync", std::current_exception()));
		}
	} while (isWantedAgain && live->mayChange());
}

Task<> CloudSync::FetchAndDecide() {
	const double asked = Now();
	if (isInUse) lastMeeting = asked;
	CloudSaveResult found = co_await cloud->Load(authenticationHandler->isNewAccount(), cancellation);
	// Another device may have written since. On a slow network the second answer has to do.
	if ((found.success || found.isMissing) && Now() - asked > AnswerLifetime)
		found = co_await cloud->Load(authenticationHandler->isNewAccount(), cancellation);
	if (!live->mayChange()) co_return;
	if (found.isMissing) {
		MarkMet();
		live->Count();
		if (isInUse && live->data.timestamp != 0) co_await PublishSave();
		co_return;
	}
	if (!found.success) co_return;

	live->Count();
	const CloudMeeting meeting = CloudSyncResolver::Decide(
		SaveSummary::Of(live->data), SaveSummary::Of(*found.saveData), player());
	if (meeting.step == CloudMeeting::Step::Wait) {
		AppLogger::BreadCrumb("The cloud copy is from another device. It stays until the player comes in again.");
		co_return;
	}
	if (meeting.step == CloudMeeting::Step::TakeCopy) co_return TakeCopy(*found.saveData, meeting);
	co_await KeepSave(found.saveData, meeting);
}

Task<> CloudSync::KeepSave(std::shared_ptr<SaveData> copy, CloudMeeting meeting) {
	GiveWay(*copy, live->data, meeting);
	live->data.Succeed(*copy);
	live->data.cloudVersion = copy->cloudVersion;
	MarkMet();
	if (meeting.isNews && isInUse) gamesMet_.Trigger();
	if (meeting.step == CloudMeeting::Step::Publish)
		co_await PublishSave();
	else
		publishedChanges = live->changes();
}

// To be called before one save replaces the other. By then the backup and the word to the player are on the disk, so a
// game that ends at any moment loses neither.
void CloudSync::GiveWay(const SaveData& replaced, const SaveData& successor, const CloudMeeting& meeting) {
	if (!meeting.needsBackup) return;
	SaveData backup = replaced.Clone();
	// Whoever puts it back begins anew with it on purpose, so it wins over its successor on all devices.
	backup.newGames = std::max(replaced.newGames, successor.newGames) + 1;
	live->KeepBackup(backup);
	if (!meeting.isNews) return;
	LocalPersistenceDevice::SetPlayedElsewhere(true);
	Preferences::Current().TrySave();
}

void CloudSync::MarkMet() {
	hasMet_ = true;
	live->data.awaitsCloudComparison = live->data.hasLostStorage = false;
}

// On the device first: after a kill in between, the save still knows its own copy.
Task<> CloudSync::PublishSave() {
	co_await live->UntilWritten();
	if (!live->mayChange()) co_return;
	const std::shared_ptr<const SaveSnapshot> snapshot = live->WriteForCloud();
	const std::uint64_t sentChanges = live->changes();
	co_await live->UntilWritten();
	if (!live->mayChange()) co_return;
	const std::int64_t version = co_await cloud->Save(snapshot);
	if (version == 0) co_return;
	live->data.cloudVersion = version;
	publishedChanges = sentChanges;
}

void CloudSync::TakeCopy(const SaveData& copy, const CloudMeeting& meeting) {
	// Storages that the copy lacks belong to this device and are kept.
	SaveData successor = live->data.Clone();
	successor.CopyFrom(copy);
	// No number may count two different writes. An old copy, such as that of a cache, can lack some.
	successor.Succeed(live->data);
	// A profile from before the player's game was found must not replace the published one.
	if (live->data.awaitsCloudComparison && !successor.Get<PlayerProfileStorage>()->published)
		successor.Set(std::make_shared<PlayerProfileStorage>());
	GiveWay(live->data, copy, meeting);
	hasMet_ = true;
	if (!isInUse)
		live->Replace(std::move(successor));
	else if (live->Leave(successor))
		GameRestartEvent::Trigger("The cloud copy of the save is newer");
}

} // namespace critters

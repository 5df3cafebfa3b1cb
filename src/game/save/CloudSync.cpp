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
#include "velmora/engine/device/Device.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/ui/Input.h"

namespace critters {

namespace {

// In seconds.
constexpr double PublishWindow = 300;
constexpr double AnswerLifetime = 10;
constexpr double Absence = 60;  // without a touch
constexpr double Arrival = 4;   // after coming in, for the player to see which game it is
constexpr double Entrance = 60; // after coming in, for answers that are late
constexpr double Parting = 60;  // after leaving, for the same

constexpr int UploadAttempts = 3;

double Now() { return SystemClock::Current().runningTime(); }

double Uptime() { return Device::Current().uptime().totalSeconds(); }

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
	  cancellation(std::move(cancellation)),
	  cameIn(Now()),
	  lastTouch(Now() - Absence) {}

Task<> CloudSync::ComeIn() {
	EndPlay();
	hasLeft = false;
	isDue = isArriving = true;
	cameIn = Now();
	co_await Meet();
}

void CloudSync::Leave() {
	EndPlay();
	live->FinishWriting();
	// If it fails, there may be no later moment to try again.
	for (int attempt = 0; attempt < 2 && live->Write(); ++attempt) live->FinishWriting();
	lastTouch = Now() - Absence; // else it would seem recent after a sleep, in which the running time stands still
	hasLeft = true;
	Publish(true);
}

void CloudSync::Watch() {
	if (Now() - cameIn >= Entrance) Arrive();
	const double untouched = Now() - lastTouch;
	// The player may go on elsewhere.
	if (live->isPlayed() && untouched >= Absence) Publish(true);
	if (IsTouched(Input::Current())) {
		lastTouch = Now();
		if (std::min(untouched, Now() - cameIn) >= Absence) ComeIn().Forget();
	}
	// Soon after coming in, the first answer may also be an error, such as that of a link which is up but leads
	// nowhere.
	const bool isWorthALook = !couldMeet || (isArriving && Uptime() - lastAnswer > AnswerLifetime);
	if (isDue && isWorthALook && CanMeet()) Meet().Forget();
	live->SetPlayed(!isArriving && Now() - lastTouch < Absence);
}

// What was done since the player came in counts from now on, because this game goes on.
void CloudSync::Arrive() {
	if (!std::exchange(isArriving, false) || lastTouch < cameIn) return;
	live->SetPlayed(true);
	live->Change();
}

void CloudSync::EndPlay() {
	Arrive();
	live->SetPlayed(false);
}

void CloudSync::Publish(bool force) {
	if (!live->mayChange() || live->changes() == publishedChanges) return;
	if (force || Now() - lastMeeting >= PublishWindow) Meet().Forget();
}

Task<> CloudSync::Meet() {
	couldMeet = CanMeet();
	if (!couldMeet) co_return;
	failedUploads = 0;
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
	if (isInUse) lastMeeting = Now();
	const bool wasDue = std::exchange(isDue, false);
	const CloudSaveResult found = co_await Fetch();
	if (!live->mayChange()) co_return;
	isCopyNewer_ |= found.isNewer;
	if (!found.success && !found.isMissing) {
		isDue |= wasDue;
		co_return;
	}
	// What another device has earned by itself gives way to what was done here meanwhile, but what was played does not.
	const bool isPlayedElsewhere = found.success && CloudSyncResolver::Compare(live->data, *found.saveData).cloud > 0;
	if (!isDue && !isPlayedElsewhere && lastTouch - cameIn >= Arrival) Arrive();
	live->Count();
	if (found.isMissing) {
		MarkMet();
		if (isInUse && live->data.timestamp != 0) co_await PublishSave();
		co_return;
	}

	const bool comesIn = !hasLeft && (!isInUse || (wasDue && Now() - cameIn < Entrance));
	const double untouched = Now() - lastTouch;
	const bool leaves = untouched >= Absence && untouched < Absence + Parting;
	const MeetingMoment otherwise = leaves ? MeetingMoment::Leaves : MeetingMoment::InPassing;
	const CloudMeeting meeting = CloudSyncResolver::Decide(
		SaveSummary::Of(live->data), SaveSummary::Of(*found.saveData), comesIn ? MeetingMoment::ComesIn : otherwise);
	if (meeting.step == CloudMeeting::Step::Wait) {
		AppLogger::BreadCrumb("The cloud copy is from another device. It stays until the player comes in again.");
		co_return;
	}
	if (meeting.step == CloudMeeting::Step::TakeCopy) co_return TakeCopy(*found.saveData, meeting);
	co_await KeepSave(found.saveData, meeting);
}

Task<CloudSaveResult> CloudSync::Fetch() {
	const double asked = Uptime();
	const auto load = [this] {
		return cloud->Load(authenticationHandler->isNewAccount(), live->data.cloudVersion, cancellation);
	};
	CloudSaveResult found = co_await load();
	// Another device may have written since. On a slow network the second answer has to do.
	if ((found.success || found.isMissing) && Uptime() - asked > AnswerLifetime) found = co_await load();
	lastAnswer = Uptime();
	co_return found;
}

Task<> CloudSync::KeepSave(std::shared_ptr<SaveData> copy, CloudMeeting meeting) {
	GiveWay(*copy, live->data, meeting);
	// Else a copy that was emptied by a failed deletion would make this game win over all others.
	if (CloudSyncResolver::Compare(live->data, *copy).cloud > 0) live->data.Succeed(*copy);
	live->data.cloudVersion = copy->cloudVersion;
	MarkMet();
	if (meeting.isNews && isInUse) gamesMet_.Trigger();
	if (meeting.step == CloudMeeting::Step::Publish) co_await PublishSave();
}

// To be called before one save replaces the other. By then the backup and the word to the player are on the disk, so a
// game that ends at any moment loses neither.
void CloudSync::GiveWay(const SaveData& replaced, const SaveData& successor, const CloudMeeting& meeting) {
	if (meeting.loss == CloudMeeting::Loss::Nothing) return;
	SaveData backup = replaced.Clone();
	// Whoever puts it back begins anew with it on purpose, so it wins over its successor on all devices.
	backup.newGames = std::max(replaced.newGames, successor.newGames) + 1;
	backup.hasLostStorage = false;
	backup.deviceId = Device::Current().deviceId;
	backup.Stamp(backup.timestamp, true);
	live->KeepBackup(backup, meeting.loss == CloudMeeting::Loss::Play);
	if (!meeting.isNews) return;
	LocalPersistenceDevice::SetPlayedElsewhere(true);
	Preferences::Current().TrySave();
}

void CloudSync::MarkMet() {
	if (!isDue) Arrive(); // else the answer is from before the player came in, and the next one counts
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
	// The app or the device may have slept since the look, and another device been played.
	if (isDue || Uptime() - lastAnswer > AnswerLifetime) {
		isWantedAgain = true;
		co_return;
	}
	const std::int64_t version = co_await cloud->Save(snapshot);
	if (version == 0) {
		// The player may be about to go on elsewhere. Another look comes first, since the service may have stored it.
		isWantedAgain |= ++failedUploads < UploadAttempts;
		co_return;
	}
	live->data.cloudVersion = version;
	publishedChanges = sentChanges;
}

void CloudSync::TakeCopy(const SaveData& copy, const CloudMeeting& meeting) {
	// Storages that the copy lacks belong to this device and are kept.
	SaveData successor = live->data.Clone();
	successor.CopyFrom(copy);
	// No number may count two different writes. An old copy, such as that of a cache, can lack some.
	successor.Succeed(live->data);
	successor.deviceId = Device::Current().deviceId;
	// As play, it also wins where the former game is still ahead.
	if (CloudSyncResolver::IsFromSupport(copy)) successor.Stamp(successor.timestamp, true);
	// A profile from before the player's game was found must not replace the published one.
	if (live->data.awaitsCloudComparison && !successor.Get<PlayerProfileStorage>()->published)
		successor.Set(std::make_shared<PlayerProfileStorage>());
	GiveWay(live->data, copy, meeting);
	LocalPersistenceDevice::SetHasDamagedSave(false);
	hasMet_ = true;
	if (isInUse) {
		if (live->Leave(successor)) GameRestartEvent::Trigger(RestartReason::NewerSave);
	} else {
		live->Replace(std::move(successor));
		publishedChanges = live->changes();
		Arrive();
	}
}

} // namespace critters

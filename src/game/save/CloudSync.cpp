#include "game/save/CloudSync.h"

#include "game/account/PlatformAuthenticationHandler.h"
#include "game/events/GameRestartEvent.h"
#include "game/logging/AppLogger.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/save/CloudSaveHandler.h"
#include "game/save/LiveSave.h"
#include "game/save/SaveSnapshot.h"
#include "game/save/storages/PlayerProfileStorage.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/device/Preferences.h"
#include "velmora/engine/net/Http.h"
#include "velmora/engine/tasks/Completion.h"
#include "velmora/engine/tasks/MainThread.h"

namespace critters {

namespace {

// In seconds.
constexpr double PublishWindow = 300;
constexpr double AnswerLifetime = 10;
constexpr double LongestAnswer = 60; // a later one is from before a sleep

constexpr int UploadAttempts = 3;

double Uptime() { return Device::Current().uptime().totalSeconds(); }

// A look at the copy is itself the best check of the connection.
bool CanMeet() {
	return PlatformAuthenticationHandler::authenticated() &&
		Device::Current().reachability() != Reachability::NotReachable;
}

} // namespace

CloudSync::CloudSync(std::shared_ptr<LiveSave> live, std::shared_ptr<CloudSaveHandler> cloud,
	std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler, CancellationToken cancellation)
	: live(std::move(live)),
	  cloud(std::move(cloud)),
	  authenticationHandler(std::move(authenticationHandler)),
	  cancellation(std::move(cancellation)),
	  presence(this->live) {}

Task<> CloudSync::ComeIn() {
	presence.Arrive();
	co_await Meet();
}

void CloudSync::Leave() {
	presence.Leave();
	live->FinishWriting();
	// If it fails, there may be no later moment to try again.
	for (int attempt = 0; attempt < 2 && live->Write(); ++attempt) live->FinishWriting();
	Publish(true);
}

void CloudSync::Watch() {
	using enum Presence::State;
	const Presence::State former = presence.state();
	presence.Watch(lastLook.isSettled && HasJustLooked());
	// The player may go on elsewhere.
	if (former == Playing && presence.state() == Away) Publish(true);
	if (presence.state() == Arriving && !isMeeting && !HasJustLooked() && CanMeet()) Meet().Forget();
}

void CloudSync::Publish(bool force) {
	if (!live->mayChange() || live->changes() == publishedChanges) return;
	if (!force && Uptime() < nextPublish) return;
	failedUploads = 0;
	Meet().Forget();
}

// Later, another device may have published. So it may since the player has come in again.
bool CloudSync::HasJustLooked() const {
	return lastLook.arrival == presence.arrivals() && Uptime() - lastLook.end <= AnswerLifetime;
}

Task<> CloudSync::Meet() {
	if (!CanMeet()) co_return;
	isWanted = true;
	if (isMeeting) co_return;
	isMeeting = true;
	const ScopeExit end([this] { isMeeting = false; });
	// The end of the app waits for uploads, and so for the question that comes before them.
	const PendingUpload upload;
	while (std::exchange(isWanted, false) && live->mayChange()) {
		try {
			co_await FetchAndDecide();
		} catch (const std::exception&) {
			// For example, no backup could be written. Then neither replaces the other.
			AppLogger::Exception(Exception("Failed to perform cloud sync", std::current_exception()));
		}
	}
}

Task<> CloudSync::FetchAndDecide() {
	if (isInUse) nextPublish = Uptime() + PublishWindow;
	const int arrival = presence.arrivals();
	const CloudSaveResult found = co_await Fetch();
	if (!live->mayChange()) co_return;
	lastLook = {arrival, Uptime()};
	isCopyNewer_ |= found.isNewer;
	if (arrival != presence.arrivals() || (!found.success && !found.isMissing)) co_return;

	const MeetingMoment moment = presence.moment();
	// What another device has earned by itself gives way to what was done here meanwhile, but what was played does not.
	presence.TakeAnswer(found.success && CloudSyncResolver::Compare(live->data, *found.saveData).cloud > 0);
	live->Count();
	CloudMeeting meeting{.step = CloudMeeting::Step::Publish}; // where there is no copy
	if (found.success) {
		meeting = CloudSyncResolver::Decide(SaveSummary::Of(live->data), SaveSummary::Of(*found.saveData), moment);
	}
	lastLook.isSettled = meeting.step != CloudMeeting::Step::Wait;
	if (meeting.step == CloudMeeting::Step::TakeCopy) co_return TakeCopy(*found.saveData, meeting);
	presence.Settle();
	if (meeting.step == CloudMeeting::Step::Wait) {
		AppLogger::BreadCrumb("The cloud copy is from another device. It stays until the player comes in again.");
		co_return;
	}
	if (found.success) KeepSave(*found.saveData, meeting);
	hasMet_ = true;
	live->data.awaitsCloudComparison = live->data.hasLostStorage = false;
	const bool isNew = found.isMissing && (!isInUse || live->data.timestamp == 0);
	if (meeting.step == CloudMeeting::Step::Publish && !isNew) co_await PublishSave();
}

// Another device may have written since a late answer. On a slow network the second one has to do.
Task<CloudSaveResult> CloudSync::Fetch() {
	for (const double patience : {AnswerLifetime, LongestAnswer}) {
		const double asked = Uptime();
		const CloudSaveResult found = co_await cloud->Load(
			authenticationHandler->isNewAccount(), live->data.cloudVersion, cancellation);
		const bool isAnswer = found.success || found.isMissing;
		if (!isAnswer || Uptime() - asked <= patience) co_return found;
	}
	co_return CloudSaveResult();
}

void CloudSync::KeepSave(const SaveData& copy, const CloudMeeting& meeting) {
	GiveWay(copy, live->data, meeting);
	// Else a copy that was emptied by a failed deletion would make this game win over all others.
	if (CloudSyncResolver::Compare(live->data, copy).cloud > 0) live->data.Succeed(copy);
	live->data.cloudVersion = copy.cloudVersion;
	if (meeting.isNews && isInUse) gamesMet_.Trigger();
}

// To be called before one save replaces the other. By then the backup and the word to the player are on the disk, so a
// game that ends at any moment loses neither.
void CloudSync::GiveWay(const SaveData& replaced, const SaveData& successor, const CloudMeeting& meeting) {
	if (meeting.loss == CloudMeeting::Loss::Nothing) return;
	SaveData backup = replaced.Clone();
	// Whoever puts it back begins anew with it on purpose, so it wins over its successor on all devices.
	backup.newGames = std::max(replaced.newGames, successor.newGames) + 1;
	backup.hasLostStorage = false;
	backup.deviceId = SaveHeader::Writer();
	backup.Stamp(backup.timestamp, true);
	live->KeepBackup(backup, meeting.loss == CloudMeeting::Loss::Play);
	if (!meeting.isNews) return;
	LocalPersistenceDevice::SetPlayedElsewhere(true);
	Preferences::Current().TrySave();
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
	if (!HasJustLooked()) {
		isWanted = true;
		co_return;
	}
	const std::int64_t version = co_await cloud->Save(snapshot);
	if (version == 0) {
		if (++failedUploads < UploadAttempts) RepeatUpload().Forget();
		co_return;
	}
	live->data.cloudVersion = version;
	publishedChanges = sentChanges;
}

// The player may be about to go on elsewhere. Another look comes first, since the service may have stored it.
Task<> CloudSync::RepeatUpload() {
	const PendingUpload upload;
	const Completion<> pause;
	MainThread::PostAfter(2.0 * failedUploads, [pause] { pause.TrySet(); });
	co_await pause;
	if (live->changes() != publishedChanges) co_await Meet();
}

void CloudSync::TakeCopy(const SaveData& copy, const CloudMeeting& meeting) {
	// Storages that the copy lacks belong to this device and are kept.
	SaveData successor = live->data.Clone();
	successor.CopyFrom(copy);
	// No number may count two different writes. An old copy, such as that of a cache, can lack some.
	successor.Succeed(live->data);
	successor.deviceId = SaveHeader::Writer();
	// As play, it also wins where the former game is still ahead.
	if (CloudSyncResolver::IsFromSupport(copy)) successor.Stamp(successor.timestamp, true);
	// A profile from before the player's game was found must not replace the published one.
	if (live->data.awaitsCloudComparison && !successor.Get<PlayerProfileStorage>()->published)
		successor.Set(std::make_shared<PlayerProfileStorage>());
	GiveWay(live->data, copy, meeting);
	LocalPersistenceDevice::SetHasDamagedSave(false);
	hasMet_ = true;
	if (isInUse) {
		if (live->Leave(successor)) return GameRestartEvent::Trigger(RestartReason::NewerSave);
	} else {
		live->Replace(std::move(successor));
		publishedChanges = live->changes();
	}
	presence.Settle();
}

} // namespace critters

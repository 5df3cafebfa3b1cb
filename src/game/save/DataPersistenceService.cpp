#include "game/save/DataPersistenceService.h"

#include "game/account/NetworkConnection.h"
#include "game/account/PlatformAuthenticationHandler.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/events/GameRestartEvent.h"
#include "game/logging/AppLogger.h"
#include "game/preferences/LocalPersistenceDevice.h"
#include "game/rules/AppDateTime.h"
#include "game/rules/TimeLimit.h"
#include "game/save/CloudSaveHandler.h"
#include "game/save/CloudSyncResolver.h"
#include "game/save/ISaveAnalytics.h"
#include "game/save/InventoryStorage.h"
#include "game/save/LocalSaveHandler.h"
#include "game/save/PlayerStorage.h"
#include "game/save/RosterStorage.h"
#include "game/save/SaveSettings.h"
#include "game/save/SaveSnapshot.h"
#include "game/save/VersionHandler.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/assets/ShippedData.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/device/ExitStatus.h"
#include "velmora/engine/tasks/TaskGroups.h"
#include "velmora/engine/tasks/Waits.h"

namespace critters {

namespace {

constexpr double SaveInterval = 5; // seconds
constexpr double ConnectionTimeout = 3;
constexpr double AuthenticationTimeout = 4;
constexpr double CloudSyncTimeout = 4;
constexpr double DeletionTimeout = 20;

// Error codes of the cloud save service that mean that there is no cloud copy.
constexpr std::int32_t NoDocumentYet = 404;
constexpr std::int32_t CloudSaveDisabled = -1;

Task<bool> IsAuthenticated(std::shared_ptr<PlatformAuthenticationHandler> handler, CancellationToken cancellation) {
	Completion<bool> answer;
	handler->OnAuthenticateCallback([answer](const auto&) { answer.TrySet(true); });
	handler->OnAuthenticationFailCallback([answer] { answer.TrySet(false); });
	co_return co_await answer.Wait(cancellation);
}

} // namespace

DataPersistenceService::DataPersistenceService(std::shared_ptr<IPlatformCloudSave> cloudSave,
	std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler, std::shared_ptr<ISaveAnalytics> analytics)
	: cloudSave(std::move(cloudSave)),
	  authenticationHandler(std::move(authenticationHandler)),
	  analytics(std::move(analytics)),
	  versionHandler(std::make_shared<VersionHandler>(SavePatches())) {}

DataPersistenceService::~DataPersistenceService() = default;

void DataPersistenceService::Dispose() {
	disposables.Dispose();
	FinishWriting();
}

void DataPersistenceService::CheckReady(const char* purpose) const {
	if (!isReady_) throw InvalidOperationException(Format("Trying to {0} data before DataManager is ready", purpose));
}

Task<> DataPersistenceService::Initialize(std::string account, CancellationToken cancellation) {
	accountId = std::move(account);
	localSaveHandler = Make<LocalSaveHandler>(accountId, versionHandler, ReadShipped<SaveSettings>("save"));
	cloudSaveHandler = Make<CloudSaveHandler>(accountId, cloudSave, versionHandler);
	saveData.CopyFrom(*co_await localSaveHandler->Load());
	loadedSave = std::make_unique<SaveSummary>(SaveSummary::Of(saveData));
	co_await SyncAtStart(cancellation);

	isReady_ = true;
	StartAutoSavingJob(cancellation).Forget();
	disposables.Add(AppStateChangedEvent::Bind(this, &DataPersistenceService::OnAppStateChange));
	disposables.Add(GameRestartEvent::Bind(this, [this](const std::string&) { OnGameRestart(); }));
	SetUpAnalytics();
}

void DataPersistenceService::SetUpAnalytics() {
	analytics->Setup(Load<RosterStorage>(), Load<PlayerStorage>(), Load<InventoryStorage>());
}

Task<> DataPersistenceService::UntilReady(CancellationToken cancellation) {
	co_await WaitUntil([this] { return isReady_; }, cancellation);
}

Task<> DataPersistenceService::SyncAtStart(CancellationToken cancellation) {
	if (NetworkConnection::isConnecting()) {
		co_await Race({NetworkConnection::WaitWhileConnecting(cancellation), After(ConnectionTimeout, cancellation)});
		cancellation.ThrowIfCancelled();
	}
	if (!NetworkConnection::isConnected()) co_return;
	try {
		cloudSyncDisabled = !co_await PerformCloudSync(cancellation);
	} catch (const TimeoutException&) {
		AppLogger::Warn("Cloud sync timed out, proceeding without cloud sync.", "Initialize");
	} catch (const std::exception&) {
		AppLogger::BreadCrumb(Format("Is connected: {0}", NetworkConnection::isConnected()), "Initialize");
		AppLogger::Exception(Exception("Failed to perform cloud sync", std::current_exception()));
	}
}

Task<bool> DataPersistenceService::PerformCloudSync(CancellationToken cancellation) {
	const Task<bool> authentication = IsAuthenticated(authenticationHandler, cancellation);
	const int first = co_await Race({authentication, After(AuthenticationTimeout, cancellation)});
	cancellation.ThrowIfCancelled();
	if (first != 0) throw TimeoutException("Authentication timed out, skipping cloud sync.");
	if (!authentication.result()) {
		cloudSyncDone = true;
		// The cloud copy is unknown, so this run must not publish: it could overwrite a newer save after a later
		// sign-in.
		co_return false;
	}

	const Task<bool> sync = SyncCloudData(cancellation);
	const int ended = co_await Race({sync, After(CloudSyncTimeout, cancellation)});
	cancellation.ThrowIfCancelled();
	if (ended != 0) throw TimeoutException("Cloud sync timed out.");
	if (!sync.result()) co_return false;
	cloudSyncDone = true;
	cloudSaveHandler->SetSynced();
	co_return true;
}

// Continues after a timeout, and its result is still applied.
Task<bool> DataPersistenceService::SyncCloudData(CancellationToken cancellation) {
	if (performingCloudSync) {
		AppLogger::Warn("Trying to perform Cloud Sync while another Sync is in progress.", "SyncCloudData");
		co_return false;
	}
	performingCloudSync = true;
	const bool isDecided = co_await FetchAndCompare(cancellation);
	performingCloudSync = false;
	co_return isDecided;
}

Task<bool> DataPersistenceService::FetchAndCompare(CancellationToken cancellation) {
	CloudSaveResult cloud;
	try {
		cloud = co_await cloudSaveHandler->Load(cancellation);
	} catch (const IncompatibleDataException&) {
		co_return false;
	} catch (const MigrationException&) {
		co_return false;
	} catch (const std::exception&) {
		AppLogger::Exception(Exception("Failed to load from cloudSaveHandler", std::current_exception()));
		co_return false;
	}
	if (cloud.error) {
		const auto& [code, message] = *cloud.error;
		if (code == NoDocumentYet && !loadedSave->wasWritten() && cloudSaveHandler->hasPublished()) {
			// This device has lost its save, so the cloud copy may be the only one. One answer is not enough to
			// replace it.
			AppLogger::Warn("The cloud copy seems to be gone, compare again at the next start.", "SyncCloudData");
			co_return false;
		}
		if (code == NoDocumentYet) MarkCompared();
		if (code == NoDocumentYet || code == CloudSaveDisabled) co_return true;
		AppLogger::Error(Format("Error Fetching from the Cloud. Code {0}: {1}", code, message), "SyncCloudData");
		co_return false;
	}
	if (!cloud.success) {
		AppLogger::Error("Error Fetching from the Cloud. Unknown error", "SyncCloudData");
		co_return false;
	}
	if (saveDisabled || isDeleting) co_return false;
	AppLogger::Debug("Fetched SaveData from the Cloud.", "SyncCloudData");
	cloudSyncDone = co_await AutoConflictResolution(std::move(cloud));
	co_return cloudSyncDone;
}

Task<bool> DataPersistenceService::AutoConflictResolution(CloudSaveResult cloud) {
	try {
		const SaveSummary remote = SaveSummary::Of(*cloud.saveData);
		const ResolverResult result = CloudSyncResolver::ResolveCloudSyncConflict(*loadedSave, &remote);
		if (result == ResolverResult::Error) co_return false;
		if (result == ResolverResult::KeepLocalData) {
			BackUpReplaced(*loadedSave, remote, cloud.body);
			co_await OverrideCloudDataWithLocal(cloud.saveData);
		} else {
			BackUpReplaced(remote, *loadedSave, cloud.body);
			co_await OverrideLocalDataWithCloud(cloud.saveData);
		}
		co_return true;
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
	}
	co_return false;
}

// The save and its cloud copy have a common history from now on.
void DataPersistenceService::MarkCompared() {
	const bool isOnDisk = saveData.timestamp != 0;
	if (isOnDisk && (saveData.awaitsCloudComparison || saveData.hasLostStorage)) ++changes;
	saveData.awaitsCloudComparison = saveData.hasLostStorage = false;
}

void DataPersistenceService::BackUpReplaced(
	const SaveHeader& kept, const SaveHeader& replaced, const JsonValue& cloudCopy) {
	if (CloudSyncResolver::Includes(kept, replaced)) return;
	localSaveHandler->KeepBackups(cloudCopy.Write());
	if (kept.deviceId != replaced.deviceId && !CloudSyncResolver::IsFromSupport(kept))
		LocalPersistenceDevice::SetPlayedElsewhere(true);
}

Task<> DataPersistenceService::OverrideCloudDataWithLocal(std::shared_ptr<SaveData> cloudData) {
	if (!CloudSyncResolver::Includes(saveData, *cloudData)) ++changes;
	saveData.Succeed(*cloudData);
	MarkCompared();
	StampOwner(saveData);
	co_await cloudSaveHandler->PublishDecidedSave(std::make_shared<SaveSnapshot>(saveData));
}

Task<> DataPersistenceService::OverrideLocalDataWithCloud(std::shared_ptr<SaveData> cloudData) {
	// Storages that the cloud copy lacks belong to this device and are kept.
	SaveData save = saveData.Clone();
	save.CopyFrom(*cloudData);
	save.Succeed(saveData);
	save.hasLostStorage = false;
	if (CloudSyncResolver::IsFromSupport(*cloudData)) {
		// A copy from customer support wins at every start, so it must be replaced once it is taken over.
		StampOwner(save);
		const bool replaced = co_await cloudSaveHandler->PublishDecidedSave(std::make_shared<SaveSnapshot>(save));
		if (isReady_ && !replaced) co_return;
	}
	if (isReady_) co_return RestartWith(save);
	saveData = std::move(save);
	++changes;
	BeginWriting();
}

// The running game uses the storages of the old save, so the other save is loaded by a restart.
void DataPersistenceService::RestartWith(const SaveData& save) {
	FinishWriting();
	localSaveHandler->Save(std::make_shared<SaveSnapshot>(save));
	if (!localSaveHandler->FinishSaving()) return;
	saveDisabled = true;
	GameRestartEvent::Trigger("The cloud copy of the save is newer");
}

void DataPersistenceService::Save() {
	if (!saveEnabled) return;
	CheckReady("save");
	++changes;
}

void DataPersistenceService::WipeSaveData() {
	if (localSaveHandler) localSaveHandler->WipeSaveData();
	saveData.Wipe();
	if (isReady_) SetUpAnalytics();
}

void DataPersistenceService::ForceSave() {
	if (!saveEnabled) return;
	CheckReady("force save");
	AppLogger::Debug("Force Save triggered");
	++changes;
	// Written immediately, because a restart may follow, which stops all saving.
	FinishWriting();
	WriteSave(true);
}

Task<> DataPersistenceService::StartAutoSavingJob(CancellationToken cancellationToken) {
	constexpr const char* message = "[SaveJob] Start auto save Job";
	AppLogger::Debug(message, "StartAutoSavingJob");
	while (true) {
		co_await NextLateUpdate(cancellationToken);
		if (!IsWriteDue()) continue;
		AppLogger::Debug(message, "StartAutoSavingJob");
		WriteSave(false);
	}
}

bool DataPersistenceService::IsWriteDue() {
	return maySave() && HasChanges() && !isWriting &&
		lastSaveTime + SaveInterval < SystemClock::Current().runningTime();
}

// Changes in a write that is still running count as saved. If it fails, they count as changes again.
bool DataPersistenceService::HasChanges() {
	if (isWriting && !localSaveHandler->isSaving()) FinishWriting();
	return changes != (isWriting ? writtenChanges : savedChanges);
}

void DataPersistenceService::WriteSave(bool force) {
	if (!maySave() || !HasChanges()) return;
	if (isWriting) return;
	StampOwner(saveData);
	saveData.Stamp(AsUnixSeconds(AppDateTime::UtcNow()));
	const std::shared_ptr<const SaveSnapshot> snapshot = BeginWriting();
	if (!cloudSyncDisabled) cloudSaveHandler->Save(snapshot, force);
}

std::shared_ptr<const SaveSnapshot> DataPersistenceService::BeginWriting() {
	auto snapshot = std::make_shared<const SaveSnapshot>(saveData);
	isWriting = localSaveHandler->Save(snapshot);
	writtenChanges = changes;
	lastSaveTime = SystemClock::Current().runningTime();
	return snapshot;
}

void DataPersistenceService::FinishWriting() {
	if (!isWriting) return;
	isWriting = false;
	const bool wasFailing = std::exchange(isFailing, !localSaveHandler->FinishSaving());
	if (!isFailing) savedChanges = writtenChanges;
	if (isFailing && !wasFailing) savingFailed_.Trigger();
}

// The save stays with the account that it was loaded for, also while the player switches to another.
void DataPersistenceService::StampOwner(SaveHeader& header) const {
	header.accountId = accountId;
	header.deviceId = Device::Current().deviceId;
}

void DataPersistenceService::OnAppStateChange(ApplicationState state) {
	if (state != ApplicationState::Paused) return;
	FinishWriting();
	WriteSave(true);
	if (maySave()) cloudSaveHandler->SaveHeldBack();
	FinishWriting();
	if (AppLifecycle::Current().isQuitting() && maySave() && HasChanges()) {
		AppLogger::Error("The game ends with changes that could not be saved");
		ExitStatus::Current().code = ExitStatus::Failure;
	}
}

void DataPersistenceService::OnGameRestart() {
	saveDisabled = true;
	Dispose();
}

Task<> DataPersistenceService::DeleteSave() {
	CheckReady("delete");
	// The emptied cloud copy counts as a new game, to which other devices give way. This one must not, if the deletion
	// fails here but not there.
	++saveData.newGames;
	try {
		// A write during the deletion would restore the save.
		isDeleting = true;
		const ScopeExit resume([this] { isDeleting = false; });
		co_await DeleteCloudCopy();
		localSaveHandler->Delete();
		saveDisabled = true;
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
		// Some files may be missing, and the service may have emptied the cloud copy although no answer came.
		ForceSave();
		throw;
	}
}

Task<> DataPersistenceService::DeleteCloudCopy() {
	CancellationSource attempt;
	if (co_await EndsWithin(DeletionTimeout, cloudSaveHandler->Delete(saveData.newGames, attempt.token()))) co_return;
	attempt.Cancel();
	throw TimeoutException("The cloud did not answer the deletion of the save");
}

} // namespace critters

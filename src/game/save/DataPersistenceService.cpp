#include "game/save/DataPersistenceService.h"

#include "game/account/NetworkConnection.h"
#include "game/account/PlatformAuthenticationHandler.h"
#include "game/events/AppStateChangedEvent.h"
#include "game/events/GameRestartEvent.h"
#include "game/logging/AppLogger.h"
#include "game/rules/TimeLimit.h"
#include "game/save/CloudSaveHandler.h"
#include "game/save/CloudSync.h"
#include "game/save/ISaveAnalytics.h"
#include "game/save/VersionHandler.h"
#include "game/save/storages/InventoryStorage.h"
#include "game/save/storages/PlayerStorage.h"
#include "game/save/storages/RosterStorage.h"
#include "velmora/base/ScopeExit.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/device/AppLifecycle.h"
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

Completion<> EndOfSignIn(PlatformAuthenticationHandler& handler) {
	Completion<> end;
	handler.OnAuthenticateCallback([end](const auto&) { end.TrySet(); });
	handler.OnAuthenticationFailCallback([end] { end.TrySet(); });
	return end;
}

} // namespace

DataPersistenceService::DataPersistenceService(std::shared_ptr<IPlatformCloudSave> cloudSave,
	std::shared_ptr<PlatformAuthenticationHandler> authenticationHandler, std::shared_ptr<ISaveAnalytics> analytics)
	: cloudSave(std::move(cloudSave)),
	  authenticationHandler(std::move(authenticationHandler)),
	  analytics(std::move(analytics)) {}

DataPersistenceService::~DataPersistenceService() = default;

void DataPersistenceService::Dispose() {
	disposables.Dispose();
	if (live) live->FinishWriting();
}

void DataPersistenceService::CheckReady(const char* purpose) const {
	if (!isReady_) throw InvalidOperationException(Format("Trying to {0} data before DataManager is ready", purpose));
}

Task<> DataPersistenceService::Initialize(std::string account, CancellationToken cancellation) {
	const auto versionHandler = std::make_shared<const VersionHandler>(SavePatches());
	live = Make<LiveSave>(account, versionHandler);
	disposables.Add(live->writingFailed().Bind(this, [this] { savingFailed_.Trigger(); }));
	cloudSaveHandler = Make<CloudSaveHandler>(account, cloudSave, versionHandler);
	cloudSync = Make<CloudSync>(live, cloudSaveHandler, authenticationHandler, cancellation);
	disposables.Add(cloudSync->gamesMet().Bind(this, [this] { gamesMet_.Trigger(); }));
	co_await live->Load();
	co_await SyncAtStart(cancellation);

	cloudSync->isInUse = isReady_ = true;
	StartAutoSavingJob(cancellation).Forget();
	disposables.Add(AppStateChangedEvent::Bind(this, &DataPersistenceService::OnAppStateChange));
	disposables.Add(GameRestartEvent::Bind(this, [this] { OnGameRestart(); }));
	SetUpAnalytics();
}

void DataPersistenceService::SetUpAnalytics() {
	analytics->Setup(Load<RosterStorage>(), Load<PlayerStorage>(), Load<InventoryStorage>());
}

Task<> DataPersistenceService::UntilReady(CancellationToken cancellation) {
	co_await WaitUntil([this] { return isReady_; }, cancellation);
}

bool DataPersistenceService::cloudSyncDone() const { return cloudSync && cloudSync->hasMet(); }

bool DataPersistenceService::isCloudCopyNewer() const { return cloudSync && cloudSync->isCopyNewer(); }

// The game does not wait long. What is late is dealt with while it runs.
Task<> DataPersistenceService::SyncAtStart(CancellationToken cancellation) {
	if (NetworkConnection::isConnecting()) {
		co_await EndsWithin(ConnectionTimeout, NetworkConnection::WaitWhileConnecting(cancellation), cancellation);
	}
	if (!NetworkConnection::isConnected()) co_return;
	const bool isInTime = co_await EndsWithin(
							  AuthenticationTimeout, EndOfSignIn(*authenticationHandler), cancellation) &&
		co_await EndsWithin(CloudSyncTimeout, cloudSync->ComeIn(), cancellation);
	if (!isInTime) AppLogger::Warn("Cloud sync timed out, proceeding without cloud sync.", "Initialize");
}

void DataPersistenceService::Save() {
	if (!saveEnabled) return;
	CheckReady("save");
	live->Change();
}

void DataPersistenceService::WipeSaveData() {
	if (!live) return;
	live->Wipe();
	if (isReady_) SetUpAnalytics();
}

void DataPersistenceService::ForceSave() {
	if (!saveEnabled) return;
	CheckReady("force save");
	AppLogger::Debug("Force Save triggered");
	live->Change();
	// Written immediately, because a restart may follow, which stops all saving.
	live->FinishWriting();
	WriteSave(true);
}

bool DataPersistenceService::TrySave() {
	ForceSave();
	live->FinishWriting();
	return !live->hasChanges();
}

Task<> DataPersistenceService::StartAutoSavingJob(CancellationToken cancellationToken) {
	constexpr const char* message = "[SaveJob] Start auto save Job";
	AppLogger::Debug(message, "StartAutoSavingJob");
	while (true) {
		co_await NextLateUpdate(cancellationToken);
		cloudSync->Watch();
		if (live->lastWriteTime() + SaveInterval >= SystemClock::Current().runningTime() || !live->hasChanges())
			continue;
		AppLogger::Debug(message, "StartAutoSavingJob");
		WriteSave(false);
	}
}

void DataPersistenceService::WriteSave(bool force) {
	if (saveEnabled && live->Write()) cloudSync->Publish(force);
}

void DataPersistenceService::OnAppStateChange(ApplicationState state) {
	if (state == ApplicationState::Focused) cloudSync->ComeIn().Forget();
	if (state != ApplicationState::Paused || !saveEnabled) return;
	cloudSync->Leave();
	if (AppLifecycle::Current().isQuitting() && live->mayChange() && live->hasChanges()) {
		AppLogger::Error("The game ends with changes that could not be saved");
		ExitStatus::Current().code = ExitStatus::Failure;
	}
}

void DataPersistenceService::OnGameRestart() {
	live->Close();
	Dispose();
}

Task<> DataPersistenceService::DeleteSave() {
	CheckReady("delete");
	try {
		// The deletion itself is a write, which no other device has yet.
		live->SetPlayed(true);
		live->WriteForCloud();
		// A write during the deletion would restore the save.
		live->isHeld = true;
		const ScopeExit resume([this] { live->isHeld = false; });
		co_await DeleteCloudCopy();
		live->Delete();
	} catch (const std::exception&) {
		AppLogger::Exception(std::current_exception());
		// The service may have emptied the copy although no answer came. The next write goes on from there.
		live->SetPlayed(true);
		ForceSave();
		throw;
	}
}

Task<> DataPersistenceService::DeleteCloudCopy() {
	CancellationSource attempt;
	const Task<> deletion = cloudSaveHandler->Delete(live->data.header(), attempt.token());
	if (co_await EndsWithin(DeletionTimeout, deletion)) co_return;
	attempt.Cancel();
	throw TimeoutException("The cloud did not answer the deletion of the save");
}

} // namespace critters

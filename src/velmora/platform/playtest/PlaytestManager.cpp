/*
 * Drives recordings from events. The analytics trigger calls Start, Abort or Stop; Start creates a
 * recorder with its uploader, and the recorder's completion leads to OnCompleteRecording, which
 * saves the state and uploads if the connection allows it. Recordings from earlier sessions are
 * uploaded by a separate background task. Close and Cleanup are two ways to shut down, and
 * whichever comes first sets isDisabled and turns the other into a no-op.
 */
#include "velmora/platform/playtest/PlaytestManager.h"

#include "velmora/engine/device/Device.h"

namespace velmora::Playtests {

namespace {

// Sent as the event_name when going to the background ends a recording, in place of the name of an
// analytics event.
const std::string BackgroundEvent = "ApplicationEnteredBackground";

bool IsWiFiConnected() { return Device::Current().reachability() == Reachability::ReachableViaLocalAreaNetwork; }

} // namespace

// The analytics parameter is copied, not moved, because the initializer of trigger still reads it.
PlaytestManager::PlaytestManager(DeviceInformation deviceInfo, std::shared_ptr<IAnalytics> analytics,
	RecordingParts parts, std::shared_ptr<IDataUploader> dataUploader, std::shared_ptr<IPlaytestAPI> playtestAPI,
	std::shared_ptr<IPlatformLogger> logger)
	: deviceInfoPlaytest(std::move(deviceInfo)),
	  analytics(analytics),
	  parts(std::move(parts)),
	  dataUploader(std::move(dataUploader)),
	  playtestAPI(std::move(playtestAPI)),
	  logger(std::move(logger)),
	  trigger(PlaytestAnalyticsTrigger::Create(analytics)) {}

// The handlers are bound before the experiments are requested, so a match is handled from the
// moment the trigger knows its rules. The two background tasks do not wait for each other.
void PlaytestManager::Initialize(IPlatformApplicationEvents& applicationEvents) {
	subscriptions.Add({
		trigger->onTriggered().Bind(this, &PlaytestManager::Start),
		trigger->onAborted().Bind(this, &PlaytestManager::Abort),
		trigger->onStopped().Bind(this, &PlaytestManager::Stop),
		applicationEvents.lowMemoryWarningReceived().Bind(this, &PlaytestManager::Disable),
		applicationEvents.applicationEnteredBackground().Bind(this, &PlaytestManager::AppBackground),
		parts.cacheManager->onCacheFailed().Bind(this, &PlaytestManager::DisableDueToLowMemory),
	});
	FetchExperiments().Forget();
	InitializeCachedRecordingsAsync().Forget();
}

Task<> PlaytestManager::FetchExperiments() {
	const auto experiments = co_await playtestAPI->GetConfig(deviceInfoPlaytest);
	if (experiments) trigger->AddExperiments(*experiments);
}

// Recording

void PlaytestManager::Start(const TriggeredExperiment& match) {
	// Recordings share the cache, so a previous one still waiting for its last frames is finished without them.
	if (currentRecording) currentRecording->FinishWithoutWaiting();
	// Checked after finishing the previous recording, since a cache failure at that point would
	// have set the flag through DisableDueToLowMemory.
	if (isDisabled) return;

	const auto metadata = std::make_shared<ExperimentMetadata>(match.experiment);
	metadata->deviceInfo = deviceInfoPlaytest;
	const auto recording = Make<ExperimentRecorder>(metadata, parts);
	// The current fields are assigned only after a successful start. A failure therefore leaves
	// them at the previous recording and reports no start.
	try {
		recording->StartRecording();
	} catch (const std::exception&) {
		trigger->ClearOngoingExperiment();
		return logger->LogError(std::current_exception(), "PlaytestManager: Failed to start recording");
	}
	trigger->SetOngoingExperiment(metadata->experimentId);
	// Unbinds the previous recorder first. A late completion of it would otherwise run
	// OnCompleteRecording with the metadata and uploader of the new recording.
	recordingSubscription.Dispose();
	recordingSubscription.Add(recording->onComplete().Bind(this, &PlaytestManager::OnCompleteRecording));
	// Must be set before the event is sent, which takes its experiment and recording ids from
	// here.
	currentMetadata = metadata;
	currentRecording = recording;
	currentUpload = MakeUploader(metadata);
	SendExperimentStatusEvent("Playtest:RecordingStarted", {{"event_name", match.eventName}});
	onStart_.Trigger();
}

void PlaytestManager::Stop(const std::string& eventName) {
	if (!currentRecording) return;
	currentRecording->StopRecording();
	SendExperimentStatusEvent("Playtest:RecordingStopped", {{"event_name", eventName}});
	onStop_.Trigger();
}

void PlaytestManager::Abort(const std::string& eventName) {
	if (!currentRecording) return;
	currentRecording->AbortRecording();
	currentUpload->FinishUpload();
	SendExperimentStatusEvent("Playtest:RecordingAborted", {{"event_name", eventName}});
	onAbort_.Trigger();
}

// The experiment decides whether leaving the app discards the recording or keeps what was recorded
// so far.
void PlaytestManager::AppBackground() {
	if (!currentRecording) return;
	if (currentMetadata->discardOnBackground) return Abort(BackgroundEvent);
	Stop(BackgroundEvent);
}

void PlaytestManager::OnCompleteRecording(ExperimentResult result) {
	trigger->ClearOngoingExperiment();
	if (result != ExperimentResult::Completed) return currentUpload->FinishUpload();
	// Saved before the upload is considered, and even when disabled: if the upload is not allowed
	// now, a later session restores the parameters from this file. Close depends on this.
	parts.cacheManager->SaveExperimentState(*currentMetadata);
	if (!isDisabled && CheckUploadAllowed(*currentMetadata)) currentUpload->UploadDataAsync().Forget();
}

// Uploading

Task<> PlaytestManager::InitializeCachedRecordingsAsync() {
	try {
		co_await UploadCachedRecordingsAsync(co_await parts.cacheManager->TryGetCachedRecordings());
	} catch (const std::exception&) {
		logger->LogWarning(std::current_exception(), "PlaytestManager: Failed to initialize cached recordings");
	}
}

// Uploads one recording at a time. A recording that must wait for Wi-Fi is skipped, since a later
// one may be allowed without it. An exception ends the loop, is logged by the caller, and leaves
// the rest for another session.
Task<> PlaytestManager::UploadCachedRecordingsAsync(std::vector<MetadataPointer> recordings) {
	for (const MetadataPointer& metadata : recordings) {
		// Checked before each recording, because the service can be shut down while an upload is
		// awaited.
		if (isDisabled) co_return;
		if (!CheckUploadAllowed(*metadata)) continue;
		metadata->deviceInfo = deviceInfoPlaytest;
		co_await MakeUploader(metadata)->UploadDataAsync();
	}
}

std::shared_ptr<ExperimentUploader> PlaytestManager::MakeUploader(const MetadataPointer& metadata) const {
	return ExperimentUploader::Create(metadata, dataUploader, playtestAPI, parts.cacheManager, *logger);
}

bool PlaytestManager::CheckUploadAllowed(const ExperimentMetadata& metadata) {
	if (metadata.uploadWithoutWiFi || IsWiFiConnected()) return true;
	SendExperimentStatusEvent("Playtest:RecordingNotUploaded",
		{{"InternetReachability", NameOf(Device::Current().reachability())}, {"UploadWithoutWiFi", "False"}});
	return false;
}

void PlaytestManager::SendExperimentStatusEvent(const std::string& eventName, const AnalyticsParameters& data) {
	AnalyticsParameters parameters;
	// Before the first recording there are no ids, so a low-memory warning at that time is
	// reported with its level alone.
	if (currentMetadata) {
		parameters.Set("experiment_id", currentMetadata->experimentId);
		parameters.Set("recording_id", currentMetadata->recordingId);
	}
	for (const auto& [key, value] : data) parameters.Set(key, value);
	analytics->SendEvent(eventName, parameters);
}

// Shutting down

void PlaytestManager::Disable(int level) {
	SendExperimentStatusEvent("Playtest:FinishedPlaytestByLowMemoryWarning", {{"level", std::to_string(level)}});
	Cleanup();
}

// Answers a failed write to the cache, not a memory warning; only the shutdown is shared with
// Disable.
void PlaytestManager::DisableDueToLowMemory() {
	SendExperimentStatusEvent("Playtest:CacheFailed");
	Cleanup();
}

// Sets isDisabled first, so that a recording completed by FinishWithoutWaiting is saved but not
// uploaded. For the same reason recordingSubscription is kept until after that call:
// OnCompleteRecording has to run to save the state.
void PlaytestManager::Close() {
	if (std::exchange(isDisabled, true)) return;
	subscriptions.Dispose();
	if (currentRecording) Safe("during finish recording", [this] { currentRecording->FinishWithoutWaiting(); });
	recordingSubscription.Dispose();
	ReleaseParts();
}

// In contrast to Close, the completion handler is unbound before the recording is aborted, so
// OnCompleteRecording does not run and no state is saved. Listeners learn of the end from onAbort_
// directly.
void PlaytestManager::Cleanup() {
	if (std::exchange(isDisabled, true)) return;
	subscriptions.Dispose();
	recordingSubscription.Dispose();
	if (currentRecording) {
		Safe("during abort recording", [this] { currentRecording->AbortRecording(); });
		onAbort_.Trigger();
	}
	ReleaseParts();
}

// Each step is guarded on its own, so that an exception in one does not keep the following parts
// from being released.
void PlaytestManager::ReleaseParts() {
	if (currentUpload) Safe("during finish upload", [this] { currentUpload->FinishUpload(); });
	Safe("disposing playtestAnalyticsTrigger", [this] { trigger->Dispose(); });
	Safe("disposing screenRecorder", [this] { parts.screenRecorder->Dispose(); });
	Safe("disposing cacheManager", [this] { parts.cacheManager->Dispose(); });
}

void PlaytestManager::Safe(const std::string& description, const std::function<void()>& action) {
	try {
		action();
	} catch (const std::exception&) {
		logger->LogWarning(std::current_exception(), "PlaytestManager: error " + description);
	}
}

} // namespace velmora::Playtests

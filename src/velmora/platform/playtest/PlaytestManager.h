#pragma once

#include "velmora/platform/device/IPlatformApplicationEvents.h"
#include "velmora/platform/playtest/IPlaytest.h"
#include "velmora/platform/playtest/experiments/PlaytestAnalyticsTrigger.h"
#include "velmora/platform/playtest/recording/ExperimentRecorder.h"
#include "velmora/platform/playtest/upload/ExperimentUploader.h"

namespace velmora::Playtests {

// The playtest service. Starts and stops recordings according to the rules of the experiments, one at a time, uploads
// them immediately or in a later session, and reports each step to analytics. After a low-memory warning or a cache
// failure, it is disabled until the platform is built again.
class PlaytestManager : public Owned, public IPlaytest {
public:
	PlaytestManager(DeviceInformation deviceInfo, std::shared_ptr<IAnalytics> analytics, RecordingParts parts,
		std::shared_ptr<IDataUploader> dataUploader, std::shared_ptr<IPlaytestAPI> playtestAPI,
		std::shared_ptr<IPlatformLogger> logger);
	// Fetches the experiments, and resumes uploading recordings from earlier sessions.
	void Initialize(IPlatformApplicationEvents& applicationEvents);
	// Ends the service with the platform. A running recording is finished, and uploaded in a later session.
	void Close();
	void Dispose() override { Cleanup(); }

	IEventBinder<>& onStart() override { return onStart_; }
	IEventBinder<>& onStop() override { return onStop_; }
	IEventBinder<>& onAbort() override { return onAbort_; }

private:
	Task<> FetchExperiments();
	void Start(const TriggeredExperiment& match);
	void Stop(const std::string& eventName);
	void Abort(const std::string& eventName);
	void AppBackground();
	void OnCompleteRecording(ExperimentResult result);

	Task<> InitializeCachedRecordingsAsync();
	Task<> UploadCachedRecordingsAsync(std::vector<MetadataPointer> recordings);
	std::shared_ptr<ExperimentUploader> MakeUploader(const MetadataPointer& metadata) const;
	// Sends an analytics event if the recording has to wait for Wi-Fi.
	bool CheckUploadAllowed(const ExperimentMetadata& metadata);
	void SendExperimentStatusEvent(const std::string& eventName, const AnalyticsParameters& data = {});

	void Disable(int level);
	void DisableDueToLowMemory();
	void Cleanup();
	void ReleaseParts();
	void Safe(const std::string& description, const std::function<void()>& action);

	const DeviceInformation deviceInfoPlaytest;
	const std::shared_ptr<IAnalytics> analytics;
	const RecordingParts parts;
	const std::shared_ptr<IDataUploader> dataUploader;
	const std::shared_ptr<IPlaytestAPI> playtestAPI;
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<PlaytestAnalyticsTrigger> trigger;

	// The last started recording, even if it has ended.
	MetadataPointer currentMetadata;
	std::shared_ptr<ExperimentRecorder> currentRecording;
	std::shared_ptr<ExperimentUploader> currentUpload;

	BindableEvent<> onStart_;
	BindableEvent<> onStop_;
	BindableEvent<> onAbort_;
	Disposables subscriptions;
	Disposables recordingSubscription;
	bool isDisabled = false;
};

} // namespace velmora::Playtests

#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/platform/playtest/cache/ICacheManager.h"
#include "velmora/platform/playtest/capture/IScreenRecorder.h"
#include "velmora/platform/playtest/capture/ITextureEncoder.h"
#include "velmora/platform/playtest/recording/IDataRecorder.h"

#include <set>

namespace velmora::Playtests {

// The components that all recordings share.
struct RecordingParts {
	std::shared_ptr<IScreenRecorder> screenRecorder;
	std::shared_ptr<ITextureEncoder> textureEncoder;
	std::vector<std::shared_ptr<IDataRecorder>> dataRecorders;
	std::shared_ptr<ICacheManager> cacheManager;
};

// Performs one recording: captures and encodes frames at the experiment's frame rate, collects their data, and stores
// both in the cache. Finally it determines the result and raises onComplete once.
class ExperimentRecorder : public Owned {
public:
	ExperimentRecorder(MetadataPointer metadata, RecordingParts parts);

	IEventBinder<ExperimentResult>& onComplete() { return onComplete_; }

	// If it throws, everything is stopped again.
	void StartRecording();
	// onComplete is raised after the remaining frames were encoded and stored.
	void StopRecording();
	// Drops frames that are still being encoded, and raises onComplete immediately.
	void FinishWithoutWaiting();
	// Deletes the recording, unless it is already complete.
	void AbortRecording();

private:
	enum class RecordState { Idle, Recording, Processing, Done, Aborted, Discarded };

	void StartListeners();
	Task<> RecordAsync(CancellationToken token);
	void RecordFrame(int frameNumber);
	void OnRecordNewFrame(const std::shared_ptr<const ScreenCaptureData>& capture);
	void OnEncodeNewFrame(const EncodedTextureData& encoded);
	void ReleaseFrame(int frameNumber);
	void FinishRecording();
	void Complete(RecordState finalState, ExperimentResult result);

	const MetadataPointer metadata;
	const RecordingParts parts;
	std::vector<std::shared_ptr<IRecordingListener>> recordingListeners;
	BindableEvent<ExperimentResult> onComplete_{true};
	Disposables subscriptions;
	CancellationSource frameLoop;
	CancellationSource encodings;
	std::set<int> busyFrames; // captured but not stored yet
	RecordState state = RecordState::Idle;
	Stopwatch sinceStart;
	double duration = 0; // in seconds; set when stopped
};

} // namespace velmora::Playtests

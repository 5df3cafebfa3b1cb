#pragma once

#include "base/events/Disposables.h"
#include "base/time/SystemClock.h"
#include "platform/playtest/cache/ICacheManager.h"
#include "platform/playtest/capture/IScreenRecorder.h"
#include "platform/playtest/capture/ITextureEncoder.h"
#include "platform/playtest/recording/IDataRecorder.h"

#include <set>

namespace Velmora::Playtests {

// What all recordings share, one after the other.
struct RecordingParts {
	std::shared_ptr<IScreenRecorder> screenRecorder;
	std::shared_ptr<ITextureEncoder> textureEncoder;
	std::vector<std::shared_ptr<IDataRecorder>> dataRecorders;
	std::shared_ptr<ICacheManager> cacheManager;
};

// Makes one recording. It samples frames at the experiment's rate, has each captured and encoded, collects the data
// that go with it, and hands both to the cache. At the end it decides the outcome and reports it, once.
class ExperimentRecorder : public Owned {
public:
	ExperimentRecorder(MetadataPointer metadata, RecordingParts parts);

	IEventBinder<ExperimentResult>& onComplete() { return onComplete_; }

	// When it throws, nothing is left running.
	void StartRecording();
	// Completes when the frames that are being encoded have been cached.
	void StopRecording();
	// Completes at once, without those frames.
	void FinishWithoutWaiting();
	// Deletes the recording, unless it is complete already.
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
	std::set<int> busyFrames; // captured, but not cached yet
	RecordState state = RecordState::Idle;
	Stopwatch sinceStart;
	double duration = 0; // seconds, once stopped
};

} // namespace Velmora::Playtests

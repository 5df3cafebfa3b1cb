#include "velmora/platform/playtest/recording/ExperimentRecorder.h"

#include "velmora/engine/Time.h"
#include "velmora/engine/tasks/Waits.h"

namespace velmora::Playtests {

ExperimentRecorder::ExperimentRecorder(MetadataPointer metadata, RecordingParts parts)
	: metadata(std::move(metadata)),
	  parts(parts),
	  recordingListeners(parts.dataRecorders.begin(), parts.dataRecorders.end()) {
	recordingListeners.push_back(parts.screenRecorder);
	recordingListeners.push_back(parts.cacheManager);
}

void ExperimentRecorder::StartRecording() {
	StartListeners();
	subscriptions.Add({
		parts.screenRecorder->onRecordScreenTexture().Bind(this, &ExperimentRecorder::OnRecordNewFrame),
		parts.screenRecorder->onFrameDropped().Bind(this, &ExperimentRecorder::ReleaseFrame),
		parts.textureEncoder->onEncodingComplete().Bind(this, &ExperimentRecorder::OnEncodeNewFrame),
		parts.textureEncoder->onFrameDropped().Bind(this, &ExperimentRecorder::ReleaseFrame),
	});
	state = RecordState::Recording;
	sinceStart.Restart();
	metadata->SetStartTime();
	RecordAsync(frameLoop.token()).Forget();
}

void ExperimentRecorder::StartListeners() {
	std::size_t started = 0;
	try {
		for (; started < recordingListeners.size(); ++started) recordingListeners[started]->StartRecording(*metadata);
	} catch (const std::exception&) {
		while (started > 0) recordingListeners[--started]->StopRecording(ExperimentResult::Aborted);
		throw;
	}
}

Task<> ExperimentRecorder::RecordAsync(CancellationToken token) {
	const float interval = 1.0f / static_cast<float>(metadata->frameRate);
	float sinceLastFrame = interval;
	for (int frameNumber = 1;;) {
		co_await EndOfFrame(token);
		if (metadata->maxDuration > 0 && sinceStart.seconds() >= metadata->maxDuration) break;
		sinceLastFrame += static_cast<float>(Clock().unscaledFrameTime);
		if (sinceLastFrame < interval) continue;
		// The surplus is dropped: after a stall, one frame is recorded instead of a burst.
		sinceLastFrame = 0;
		RecordFrame(frameNumber++);
	}
	StopRecording();
}

void ExperimentRecorder::RecordFrame(int frameNumber) {
	busyFrames.insert(frameNumber);
	parts.screenRecorder->RecordScreen(frameNumber);
	JsonValue record;
	for (const auto& recorder : parts.dataRecorders) {
		DataPayload payload = recorder->RecordData(frameNumber);
		if (payload.isValid()) record[payload.label] = std::move(payload.data);
	}
	parts.cacheManager->CacheDataRecording(record);
}

void ExperimentRecorder::OnRecordNewFrame(const std::shared_ptr<const ScreenCaptureData>& capture) {
	parts.textureEncoder->EncodeAsync(capture, encodings.token()).Forget();
}

void ExperimentRecorder::OnEncodeNewFrame(const EncodedTextureData& encoded) {
	parts.cacheManager->CacheScreenRecording(
		encoded.frameNumber, parts.textureEncoder->fileExtension(), encoded.textureBytes);
	ReleaseFrame(encoded.frameNumber);
}

void ExperimentRecorder::ReleaseFrame(int frameNumber) {
	busyFrames.erase(frameNumber);
	if (state == RecordState::Processing && busyFrames.empty()) FinishRecording();
}

void ExperimentRecorder::StopRecording() {
	if (state != RecordState::Recording) return;
	state = RecordState::Processing;
	duration = sinceStart.seconds();
	metadata->SetFinishTime();
	frameLoop.Cancel();
	if (busyFrames.empty()) FinishRecording();
}

void ExperimentRecorder::FinishWithoutWaiting() {
	StopRecording();
	if (state == RecordState::Processing) FinishRecording();
}

void ExperimentRecorder::FinishRecording() {
	const bool isTooLong = metadata->discardOnMaxDuration && metadata->maxDuration > 0 &&
		duration > metadata->maxDuration;
	if (isTooLong || duration < metadata->minDuration)
		return Complete(RecordState::Discarded, ExperimentResult::Discarded);
	Complete(RecordState::Done, ExperimentResult::Completed);
}

void ExperimentRecorder::AbortRecording() {
	if (state != RecordState::Recording && state != RecordState::Processing) return;
	metadata->SetFinishTime();
	Complete(RecordState::Aborted, ExperimentResult::Aborted);
}

void ExperimentRecorder::Complete(RecordState finalState, ExperimentResult result) {
	state = finalState;
	subscriptions.Dispose();
	frameLoop.Cancel();
	encodings.Cancel();
	busyFrames.clear();
	for (const auto& listener : recordingListeners) listener->StopRecording(result);
	if (result != ExperimentResult::Completed) parts.cacheManager->ClearCache();
	metadata->CompleteExperiment(result);
	onComplete_.Set(result);
}

} // namespace velmora::Playtests

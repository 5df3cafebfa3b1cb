/*
 * Builds the metadata of a recording, either from an experiment sent by the service or from what
 * is found on the device, and converts it to the record exchanged with the service. Start, finish
 * and result are entered as the recording proceeds; UpdateFromRecording can later replace them
 * with the service's values. No constructor fills deviceInfo, so it must be assigned before
 * ToRawRecording for the device fields to have content.
 */
#include "velmora/platform/playtest/experiments/ExperimentMetadata.h"

#include "velmora/base/Guid.h"
#include "velmora/base/time/DateTime.h"
#include "velmora/engine/picture/RenderTarget.h"

namespace velmora::Playtests {

namespace {

// Zero and negative values count as not set: an fps of 0 becomes the default of 5.
std::int32_t PositiveOr(std::int32_t value, std::int32_t fallback) { return value > 0 ? value : fallback; }

} // namespace

// Both times remain 0 until SetStartTime is called.
ExperimentMetadata::ExperimentMetadata(const RawActiveExperiment& experiment)
	: experimentId(experiment.id), recordingId(experiment.recordingId.value_or(Guid::New().ToText())) {
	const RawExperimentAttributes& attributes = experiment.attributes;
	minDuration = static_cast<float>(attributes.minDuration);
	maxDuration = static_cast<float>(attributes.maxDuration);
	discardOnMaxDuration = attributes.discardOnMaxDuration;
	discardOnBackground = attributes.discardOnBackground;
	uploadWithoutWiFi = attributes.uploadWithoutWiFi;
	chunkSize = PositiveOr(attributes.chunkLength, DefaultChunkSize);
	frameRate = PositiveOr(attributes.fps, DefaultFrameRate);
	targetResolution = PositiveOr(attributes.targetResolution, DefaultTargetResolution);
}

// The real times are unknown without a stored state, so both become the current time and the
// duration is 0.
ExperimentMetadata::ExperimentMetadata(std::string experimentId, std::string recordingId)
	: ExperimentMetadata(std::move(experimentId), std::move(recordingId), {}) {
	SetStartTime();
}

// discardOnBackground is not part of the stored state and keeps its default of false.
ExperimentMetadata::ExperimentMetadata(
	std::string experimentId, std::string recordingId, const ExperimentStateData& state)
	: ExperimentStateData(state), experimentId(std::move(experimentId)), recordingId(std::move(recordingId)) {}

// Setting both keeps totalTime at 0, instead of a huge negative value, until SetFinishTime is
// called.
void ExperimentMetadata::SetStartTime() { startTime = finishTime = DateTime::UtcNow().unixMilliseconds(); }

void ExperimentMetadata::SetFinishTime() { finishTime = DateTime::UtcNow().unixMilliseconds(); }

// Every result sets finished. Aborted also sets rejected, Discarded also sets a reason in
// interrupted, and Completed adds nothing.
void ExperimentMetadata::CompleteExperiment(ExperimentResult result) {
	finished = true;
	if (result == ExperimentResult::Aborted) rejected = true;
	// The service knows only this reason. It is also used for recordings that were too short.
	if (result == ExperimentResult::Discarded) interrupted = "max_duration";
}

void ExperimentMetadata::UpdateFromRecording(const RawRecording& recording) {
	// A record without an id carries no recording, so the local values stay.
	if (recording.id.empty()) return;
	// Times are taken over only if positive, whereas the three result members below are always
	// overwritten, even with false or no reason.
	if (recording.metadata && recording.metadata->startTime > 0) startTime = recording.metadata->startTime;
	if (recording.metadata && recording.metadata->finishTime > 0) finishTime = recording.metadata->finishTime;
	finished = recording.finished;
	rejected = recording.rejected;
	interrupted = recording.interrupted;
}

RawRecording ExperimentMetadata::ToRawRecording() const {
	// This is the screen size at the time of the call, not one remembered from the recording.
	const auto [width, height] = RenderTarget::screenSize();
	const RawRecordingMetadata details{
		.startTime = startTime,
		.finishTime = finishTime,
		.originalWidth = width,
		.originalHeight = height,
		.rescaling = CalculateRescalingFactor(width, height, targetResolution),
		.deviceInfo = {deviceInfo.osVersion, deviceInfo.deviceModel, deviceInfo.appVersion, deviceInfo.languageCode,
			deviceInfo.regionCode},
		.fps = frameRate,
		.targetResolution = targetResolution,
	};
	return {
		.id = recordingId,
		.adId = deviceInfo.advertisingId,
		.tenantId = deviceInfo.tenantId,
		.platform = deviceInfo.platform,
		.playerId = deviceInfo.playerId,
		.firstInstallId = deviceInfo.firstInstallId,
		.playtestVersion = deviceInfo.sdkVersion,
		.totalTime = totalTime(),
		.metadata = details,
		.deviceInfo = std::nullopt,
		.finished = finished,
		.rejected = rejected,
		.interrupted = interrupted,
	};
}

// Returns the scale of the short side, cut down to two decimals: 1080 pixels with a target of 144
// give 0.1333, so 0.13. A target above the short side gives 1, as frames are never enlarged.
// Neither side may be 0, because the short side is the divisor.
float ExperimentMetadata::CalculateRescalingFactor(int originalWidth, int originalHeight, int targetResolution) {
	const auto shortSide = static_cast<float>(std::min(originalWidth, originalHeight));
	return std::floor(std::min(static_cast<float>(targetResolution), shortSide) / shortSide * 100) / 100;
}

} // namespace velmora::Playtests

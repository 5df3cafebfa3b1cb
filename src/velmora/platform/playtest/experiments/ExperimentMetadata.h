#pragma once

#include "velmora/platform/playtest/experiments/DeviceInformation.h"
#include "velmora/platform/playtest/experiments/ExperimentStateData.h"
#include "velmora/platform/playtest/experiments/RawRecords.h"

namespace velmora::Playtests {

enum class ExperimentResult { Completed, Discarded, Aborted };

// The data of a recording: parameters of the experiment, times, result and device. One instance is shared by recorder,
// cache and uploader.
struct ExperimentMetadata : ExperimentStateData {
	std::string experimentId;
	std::string recordingId;
	bool discardOnBackground = false;
	DeviceInformation deviceInfo;

	// For a new recording. Generates a random id unless the service has specified one.
	explicit ExperimentMetadata(const RawActiveExperiment& experiment);
	// For a recording found on the device, without or with its stored state.
	ExperimentMetadata(std::string experimentId, std::string recordingId);
	ExperimentMetadata(std::string experimentId, std::string recordingId, const ExperimentStateData& state);

	// In milliseconds.
	std::int32_t totalTime() const { return static_cast<std::int32_t>(finishTime - startTime); }
	void SetStartTime();
	void SetFinishTime();
	void CompleteExperiment(ExperimentResult result);

	void UpdateFromRecording(const RawRecording& recording);
	RawRecording ToRawRecording() const;
	static float CalculateRescalingFactor(int originalWidth, int originalHeight, int targetResolution);
};

using MetadataPointer = std::shared_ptr<ExperimentMetadata>;

} // namespace velmora::Playtests

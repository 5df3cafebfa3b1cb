#pragma once

#include "velmora/platform/playtest/experiments/ExperimentMetadata.h"

namespace velmora::Playtests {

// Notified when a recording starts and stops.
class IRecordingListener {
public:
	virtual ~IRecordingListener() = default;
	virtual void StartRecording(const ExperimentMetadata& /*metadata*/) {}
	virtual void StopRecording(ExperimentResult /*result*/) {}
};

} // namespace velmora::Playtests

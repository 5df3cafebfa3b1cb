#pragma once

#include "platform/playtest/experiments/ExperimentMetadata.h"

namespace Velmora::Playtests {

// Takes part in every recording, and is told when one begins and ends.
class IRecordingListener {
public:
	virtual ~IRecordingListener() = default;
	virtual void StartRecording(const ExperimentMetadata& /*metadata*/) {}
	virtual void StopRecording(ExperimentResult /*result*/) {}
};

} // namespace Velmora::Playtests

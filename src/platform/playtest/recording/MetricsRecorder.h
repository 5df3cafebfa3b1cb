#pragma once

#include "engine/tasks/Task.h"
#include "platform/playtest/recording/IDataRecorder.h"

namespace Velmora::Playtests {

// Records the frame rate, and processor load and memory use in percent. Those two are sampled once a second from the
// statistics of the process; where the system has none, they are estimated from frame times and the heap.
class MetricsRecorder : public Owned, public IDataRecorder {
public:
	void StartRecording(const ExperimentMetadata& metadata) override;
	void StopRecording(ExperimentResult) override { sampling.Cancel(); }
	DataPayload RecordData(int frameNumber) override;

private:
	Task<> FetchHardwareUsageWithProcess(CancellationToken token);
	Task<> FetchHardwareUsageWithEngineProfiler(CancellationToken token);

	CancellationSource sampling;
	float cpuUsage = 0;
	float memoryUsage = 0;
};

} // namespace Velmora::Playtests

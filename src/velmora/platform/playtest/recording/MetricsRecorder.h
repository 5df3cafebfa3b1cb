#pragma once

#include "velmora/engine/tasks/Task.h"
#include "velmora/platform/playtest/recording/IDataRecorder.h"

namespace velmora::Playtests {

// Records the frame rate, and CPU and memory usage in percent. CPU and memory are sampled once per second from the
// operating system; if that is not supported, they are estimated from frame times and heap size.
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

} // namespace velmora::Playtests

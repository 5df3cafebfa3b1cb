#include "velmora/platform/playtest/recording/MetricsRecorder.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/base/time/SystemClock.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/device/Device.h"
#include "velmora/engine/tasks/Waits.h"

#include <deque>
#include <malloc.h>
#include <numeric>

namespace velmora::Playtests {

namespace {

constexpr double SampleSeconds = 1;
constexpr float BytesPerMegabyte = 1 << 20;
constexpr float TargetFrameRate = 60;
constexpr std::size_t FrameTimeHistory = 10; // samples
constexpr float LoadExponent = 0.7f; // adjusts the estimate for frames with spare time

struct MetricsRecordData {
	std::int32_t fps = 0;
	float cpuUsage = 0;
	float memoryUsage = 0;

	void List(Members& m) { m("FPS", fps)("CPUUsage", cpuUsage)("MemoryUsage", memoryUsage); }
};

float TruncateToTwoDecimals(float value) { return std::floor(value * 100) / 100; }

float Percentage(float percent) { return TruncateToTwoDecimals(std::clamp(percent, 0.0f, 100.0f)); }

float MemoryPercentage(std::int64_t bytes) {
	const auto megabytes = static_cast<float>(Device::Current().memorySize);
	return megabytes > 0 ? Percentage(static_cast<float>(bytes) / BytesPerMegabyte / megabytes * 100) : 0;
}

// Delay cannot be used, since it depends on the game's time scale.
Task<> NextSample(CancellationToken token) {
	for (double passed = 0; passed < SampleSeconds; passed += Clock().unscaledFrameTime) co_await NextFrame(token);
}

} // namespace

void MetricsRecorder::StartRecording(const ExperimentMetadata&) {
	const bool supportsProcessMetrics = Device::Current().memoryUsed() > 0;
	const CancellationToken token = sampling.Replace();
	(supportsProcessMetrics ? FetchHardwareUsageWithProcess(token) : FetchHardwareUsageWithEngineProfiler(token))
		.Forget();
}

DataPayload MetricsRecorder::RecordData(int frameNumber) {
	const auto fps = RoundHalfToEven<std::int32_t>(1 / static_cast<float>(Clock().unscaledFrameTime));
	return {frameNumber, "metrics", ToJsonValue(MetricsRecordData{fps, cpuUsage, memoryUsage})};
}

Task<> MetricsRecorder::FetchHardwareUsageWithProcess(CancellationToken token) {
	while (true) {
		const double processorTimeBefore = Device::Current().processorTime();
		const Stopwatch period;
		co_await NextSample(token);
		const Device& device = Device::Current();
		const double used = device.processorTime() - processorTimeBefore;
		const double available = device.processorCount * period.seconds();
		cpuUsage = available > 0 ? Percentage(static_cast<float>(used / available * 100)) : 0;
		memoryUsage = MemoryPercentage(device.memoryUsed());
	}
}

Task<> MetricsRecorder::FetchHardwareUsageWithEngineProfiler(CancellationToken token) {
	std::deque<float> frameTimes;
	while (true) {
		const std::int64_t frameBefore = Clock().frame;
		const Stopwatch period;
		co_await NextSample(token);
		memoryUsage = MemoryPercentage(static_cast<std::int64_t>(::mallinfo2().uordblks));
		const std::int64_t frames = Clock().frame - frameBefore;
		if (period.seconds() <= 0 || frames < 1) continue;
		frameTimes.push_back(static_cast<float>(period.seconds() / frames));
		if (frameTimes.size() > FrameTimeHistory) frameTimes.pop_front();
		const float meanFrameTime = std::accumulate(frameTimes.begin(), frameTimes.end(), 0.0f) / frameTimes.size();
		cpuUsage = Percentage(std::pow(meanFrameTime * TargetFrameRate, LoadExponent) * 100);
	}
}

} // namespace velmora::Playtests

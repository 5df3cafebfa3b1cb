/*
 * Decides which monitors the configuration needs and builds the loggers that read from them.
 * CreateSubsystems must run first with the same configuration, because the measuring functions of
 * enabled loggers dereference optional monitors without checking them. CreateLoggers collects the
 * loggers in a LoggerList, whose Add skips disabled ones. The order of the Add calls is the order
 * in which Nimbel measures.
 */
#include "velmora/platform/sampler/NimbelModuleFactory.h"

#include "velmora/engine/Time.h"
#include "velmora/platform/sampler/statistics/FrameStats.h"
#include "velmora/platform/sampler/statistics/SimpleStats.h"

namespace velmora::Sampler::NimbelModuleFactory {

namespace {

// in seconds
constexpr float MinSampleInterval = 5;
constexpr double BatteryLevelInterval = 9.9; // so that the two battery readings fall into different frames
constexpr double BatteryStatusInterval = 10;

// Limits the memory that the remote configuration can request, since every marker allocates buckets in proportion to
// the precision.
constexpr std::int32_t MaxPrecision = 1000;

using Measure = std::function<float()>;
using Intervals = SegmentedFrameTimer::Intervals;

bool AnyEnabled(std::initializer_list<LoggerData> loggers) {
	return std::ranges::any_of(loggers, &LoggerData::enabled);
}

// The default of 0 becomes 1, and 5000 becomes 1000.
std::int32_t PrecisionOf(const LoggerData& config) { return std::clamp(config.histogramPrecision, 1, MaxPrecision); }

// Measures only when the interval has passed and repeats the latest reading in between. At 60
// frames per second, an interval of 10 seconds gives about 600 equal values in a row. The throttle
// and the reading live inside the returned function, so each copy of it has its own.
Measure Throttled(double interval, Measure measure) {
	return [throttle = Throttle(interval), measure, latestReading = NoReading]() mutable {
		if (throttle.IsDue()) latestReading = measure();
		return latestReading;
	};
}

float BatteryLevel() {
	const float level = Device::Current().battery().level;
	// A level of zero or below counts as no reading.
	return level > 0 ? level : NoReading;
}

// Returns 1 while charging.
float BatteryStatus() {
	const BatteryState state = Device::Current().battery().state;
	if (state == BatteryState::Unknown) return NoReading;
	// All states other than Unknown and Discharging count as 1.
	return state == BatteryState::Discharging ? 0 : 1;
}

float FrameSeconds() { return static_cast<float>(Clock().unscaledFrameTime); }

// Collects the loggers that are enabled.
struct LoggerList {
	NimbelSubsystems& subsystems;
	std::vector<NimbelLogger> loggers = {};

	// Keeps the arguments by value in createStats, which can then build new statistics for each
	// marker. Objects that change later, such as the frame rate cache, must be passed with
	// std::cref, or the statistics would get a stale copy.
	template<class Stats, class... Arguments>
	void Add(const LoggerData& config, const char* name, Measure measure, Arguments... arguments) {
		// The measuring function of a disabled logger is dropped without being called, so it may
		// refer to a monitor that does not exist.
		if (!config.enabled) return;
		loggers.push_back({name, std::move(measure), [arguments...] { return std::make_unique<Stats>(arguments...); }});
	}

	// Checked while the list is being built, so a monitor that starts later does not add loggers.
	bool hasPhone() const { return subsystems.androidMonitor && subsystems.androidMonitor->isRunning(); }
	Measure FromPhone(PhoneMetric metric) const {
		// Refers to the optional itself and dereferences it only when measuring. The reference is
		// to the subsystems, not to this list, so it stays valid after the list is gone.
		return [&monitor = subsystems.androidMonitor, metric] { return monitor->Get(metric); };
	}
	Measure FromHeap(float HeapMonitor::* figure) const {
		// Reads as (*monitor).*figure: the optional is dereferenced first, then the chosen field
		// is read.
		return [&monitor = subsystems.heapMonitor, figure] { return *monitor.*figure; };
	}

	// Adds the logger and the metadata entry together, so the metadata contains a count only if
	// its logger exists. The key is stored as a pointer, so pass a literal.
	void AddMemoryEvent(const LoggerData& config, const char* name, const char* metadataKey, PhoneMetric metric) {
		if (!config.enabled || !hasPhone()) return;
		Add<DeltaStats>(config, name, FromPhone(metric));
		subsystems.memoryEventCounts.push_back({metadataKey, metric});
	}

	void AddSegment(const LoggerData& config, const char* name, std::function<double(const Intervals&)> seconds,
		bool higherIsBetter = false) {
		// Converts seconds to milliseconds: 0.004 becomes 4.
		const Measure milliseconds = [&timer = subsystems.segmentedFrameTimer, seconds] {
			return static_cast<float>(seconds(timer->last()) * 1000);
		};
		Add<FrameTimeStats>(config, name, milliseconds, std::cref(subsystems.frameRateCache), PrecisionOf(config),
			config.frameTimeTargetPercentage, higherIsBetter);
	}
};

void AddBatteryLoggers(LoggerList& list, const LoggerConfigs& c) {
	list.Add<DeltaStats>(c.batteryLevelLogger, "BatteryLevelLogger", Throttled(BatteryLevelInterval, &BatteryLevel));
	list.Add<AverageStats>(
		c.batteryStatusLogger, "BatteryStatusLogger", Throttled(BatteryStatusInterval, &BatteryStatus));
	// Only the loggers below need the phone monitor, so add others above this line.
	if (!list.hasPhone()) return;
	list.Add<DefaultStats>(
		c.batteryTemperatureLogger, "BatteryTemperatureLogger", list.FromPhone(PhoneMetric::BatteryTemperature));
}

void AddFrameLoggers(LoggerList& list, const LoggerConfigs& c) {
	const auto cache = std::cref(list.subsystems.frameRateCache);
	// A frame of 0.02 seconds gives a rate of 50 and a time of 20 milliseconds. A frame time of
	// zero gives infinity, which Marker::ProcessValue ignores.
	const Measure frameRate = [] { return 1 / FrameSeconds(); };
	const Measure frameTime = [] { return FrameSeconds() * 1000; };
	list.Add<FrameRateStats>(c.frameRateLogger, "FrameRateLogger", frameRate, cache, PrecisionOf(c.frameRateLogger));
	// The target percentage is fixed at 1 here, so the configured one has no effect on this
	// logger.
	list.Add<FrameTimeStats>(c.frameTimeLogger, "FrameTimeLogger", frameTime, cache, PrecisionOf(c.frameTimeLogger),
		/*targetPercentage=*/1.0f, /*higherIsBetter=*/false);
}

void AddMemoryLoggers(LoggerList& list, const LoggerConfigs& c) {
	using enum PhoneMetric;
	list.AddMemoryEvent(c.memoryLowEventLogger, "MemoryLowEventLogger", "MemoryLowEventCount", MemoryLowEventCount);
	list.AddMemoryEvent(
		c.memoryModerateEventLogger, "MemoryModerateEventLogger", "MemoryModerateEventCount", MemoryModerateEventCount);
	list.AddMemoryEvent(
		c.memoryCriticalEventLogger, "MemoryCriticalEventLogger", "MemoryCriticalEventCount", MemoryCriticalEventCount);
	list.AddMemoryEvent(c.memoryBackgroundEventLogger, "MemoryBackgroundEventLogger", "MemoryBackgroundEventCount",
		MemoryBackgroundEventCount);
	// Returns the figure that the monitor stored last, so reading it each frame does not trigger a
	// new measurement.
	list.Add<DefaultStats>(c.nativeMemoryLogger, "NativeMemoryLogger",
		[&monitor = list.subsystems.nativeMemoryMonitor] { return monitor->latestReading; });
	list.Add<DefaultStats>(c.reservedMemoryLogger, "ReservedMemoryLogger", list.FromHeap(&HeapMonitor::reserved));
}

void AddSegmentLoggers(LoggerList& list, const LoggerConfigs& c) {
	// The part of the frame not spent on the CPU: a roundtrip of 16 ms with 10 ms of CPU time
	// leaves 6 ms. More idle time is better, unlike for the other segments.
	const auto idle = [](const Intervals& last) { return last.frameRoundtrip - last.totalCPU; };
	list.AddSegment(c.segmentedIdleTimeLogger, "SegmentedIdleTimeLogger", idle, /*higherIsBetter=*/true);
	// A pointer to a member works here because std::function applies it to the Intervals it
	// receives.
	list.AddSegment(c.segmentedOtherTimeLogger, "SegmentedOtherTimeLogger", &Intervals::other);
	list.AddSegment(c.segmentedRenderTimeLogger, "SegmentedRenderTimeLogger", &Intervals::render);
	list.AddSegment(c.segmentedUpdateTimeLogger, "SegmentedUpdateTimeLogger", &Intervals::update);
}

} // namespace

// The conditions must cover each enabled logger that reads from a monitor. When a logger gets a
// new source, extend the matching condition, or its measuring function would dereference an empty
// optional.
std::unique_ptr<NimbelSubsystems> CreateSubsystems(const NimbelConfig& config) {
	const LoggerConfigs& c = config.loggers;
	const SubsystemConfigs& monitors = config.subsystems;
	auto subsystems = std::make_unique<NimbelSubsystems>();

	// The slow session monitor needs the timer even if no segmented logger is enabled, since
	// NimbelSubsystems::Update passes it the last frame roundtrip.
	if (monitors.slowSessionMonitor.enabled ||
		AnyEnabled({c.segmentedIdleTimeLogger, c.segmentedOtherTimeLogger, c.segmentedRenderTimeLogger,
			c.segmentedUpdateTimeLogger})) {
		subsystems->segmentedFrameTimer.emplace();
	}
	if (monitors.slowSessionMonitor.enabled)
		subsystems->slowSessionMonitor.emplace(monitors.slowSessionMonitor.slowSessionInterval);
	if (AnyEnabled(
			{c.batteryTemperatureLogger, c.lowPowerModeLogger, c.memoryLowEventLogger, c.memoryModerateEventLogger,
				c.memoryCriticalEventLogger, c.memoryBackgroundEventLogger, c.thermalStatusLogger})) {
		// An interval of 2 seconds becomes 5, while 30 stays 30.
		subsystems->androidMonitor.emplace(std::max(monitors.androidMonitor.sampleInterval, MinSampleInterval));
	}
	if (c.nativeMemoryLogger.enabled) {
		subsystems->nativeMemoryMonitor.emplace(
			Throttle(std::max(monitors.nativeMemoryMonitor.sampleInterval, MinSampleInterval)));
	}
	if (AnyEnabled({c.allocatedMemoryLogger, c.reservedMemoryLogger, c.totalGCLogger}))
		subsystems->heapMonitor.emplace();
	return subsystems;
}

std::vector<NimbelLogger> CreateLoggers(const LoggerConfigs& c, NimbelSubsystems& subsystems) {
	LoggerList list{subsystems};
	list.Add<DefaultStats>(c.allocatedMemoryLogger, "AllocatedMemoryLogger", list.FromHeap(&HeapMonitor::allocated));
	AddBatteryLoggers(list, c);
	AddFrameLoggers(list, c);
	list.Add<AverageStats>(c.lowPowerModeLogger, "LowPowerModeLogger", list.FromPhone(PhoneMetric::LowPowerMode));
	AddMemoryLoggers(list, c);
	AddSegmentLoggers(list, c);
	if (list.hasPhone())
		list.Add<DefaultStats>(
			c.thermalStatusLogger, "ThermalStatusLogger", list.FromPhone(PhoneMetric::ThermalStatus));
	list.Add<DefaultStats>(c.totalGCLogger, "TotalGCLogger", list.FromHeap(&HeapMonitor::smallObjects));
	// A member is not moved automatically on return, so without std::move the vector would be
	// copied.
	return std::move(list.loggers);
}

} // namespace velmora::Sampler::NimbelModuleFactory

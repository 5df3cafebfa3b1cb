/*
 * Ties the fields of the configuration structures to their text keys. Each List method passes its
 * keys and fields to Members, and NimbelConfig reaches the nested structures through its Loggers
 * and Subsystems entries. A new field needs an entry here as well as a default in the header.
 */
#include "velmora/platform/sampler/NimbelConfig.h"

#include "velmora/base/records/Members.h"

namespace velmora {

// The factory limits the precision to 1 to 1000 where it uses it. Only the segmented loggers use
// the target percentage.
void LoggerData::List(Members& m) {
	m("Enabled", enabled)("HistogramPrecision", histogramPrecision);
	m("FrameTimeTargetPercentage", frameTimeTargetPercentage);
}

// The keys equal the logger names in NimbelModuleFactory, which also appear in the keys of the
// formatted data.
void LoggerConfigs::List(Members& m) {
	m("AllocatedMemoryLogger", allocatedMemoryLogger);
	m("BatteryLevelLogger", batteryLevelLogger);
	m("BatteryStatusLogger", batteryStatusLogger);
	m("BatteryTemperatureLogger", batteryTemperatureLogger);
	m("FrameRateLogger", frameRateLogger);
	m("FrameTimeLogger", frameTimeLogger);
	m("LowPowerModeLogger", lowPowerModeLogger);
	m("MemoryLowEventLogger", memoryLowEventLogger);
	m("MemoryModerateEventLogger", memoryModerateEventLogger);
	m("MemoryCriticalEventLogger", memoryCriticalEventLogger);
	m("MemoryBackgroundEventLogger", memoryBackgroundEventLogger);
	m("NativeMemoryLogger", nativeMemoryLogger);
	m("ReservedMemoryLogger", reservedMemoryLogger);
	m("SegmentedIdleTimeLogger", segmentedIdleTimeLogger);
	m("SegmentedOtherTimeLogger", segmentedOtherTimeLogger);
	m("SegmentedRenderTimeLogger", segmentedRenderTimeLogger);
	m("SegmentedUpdateTimeLogger", segmentedUpdateTimeLogger);
	m("ThermalStatusLogger", thermalStatusLogger);
	m("TotalGCLogger", totalGCLogger);
}

// The factory raises intervals below 5 seconds to 5.
void SubsystemData::List(Members& m) { m("SampleInterval", sampleInterval); }

void SlowSessionData::List(Members& m) { m("Enabled", enabled)("SlowSessionInterval", slowSessionInterval); }

void SubsystemConfigs::List(Members& m) {
	m("NativeMemoryMonitor", nativeMemoryMonitor)("AndroidMonitor", androidMonitor);
	m("SlowSessionMonitor", slowSessionMonitor);
}

void NimbelConfig::List(Members& m) {
	m("Enabled", enabled)("WarmUpFrames", warmUpFrames)("MinimumSamples", minimumSamples);
	m("Loggers", loggers)("Subsystems", subsystems);
}

} // namespace velmora

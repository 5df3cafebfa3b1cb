#pragma once

#include <cstdint>

namespace velmora {

class Members;

// The configuration of the performance sampler, received from the configuration service. By default, nothing is
// measured.

struct LoggerData {
	bool enabled = false;
	std::int32_t histogramPrecision = 0;
	float frameTimeTargetPercentage = 0;

	void List(Members& m);
};

struct LoggerConfigs {
	LoggerData allocatedMemoryLogger;
	LoggerData batteryLevelLogger;
	LoggerData batteryStatusLogger;
	LoggerData batteryTemperatureLogger;
	LoggerData frameRateLogger;
	LoggerData frameTimeLogger;
	LoggerData lowPowerModeLogger;
	LoggerData memoryLowEventLogger;
	LoggerData memoryModerateEventLogger;
	LoggerData memoryCriticalEventLogger;
	LoggerData memoryBackgroundEventLogger;
	LoggerData nativeMemoryLogger;
	LoggerData reservedMemoryLogger;
	LoggerData segmentedIdleTimeLogger;
	LoggerData segmentedOtherTimeLogger;
	LoggerData segmentedRenderTimeLogger;
	LoggerData segmentedUpdateTimeLogger;
	LoggerData thermalStatusLogger;
	LoggerData totalGCLogger;

	void List(Members& m);
};

struct SubsystemData {
	float sampleInterval = 0; // seconds

	void List(Members& m);
};

struct SlowSessionData {
	bool enabled = false;
	float slowSessionInterval = 0; // seconds

	void List(Members& m);
};

struct SubsystemConfigs {
	SubsystemData nativeMemoryMonitor;
	SubsystemData androidMonitor;
	SlowSessionData slowSessionMonitor;

	void List(Members& m);
};

struct NimbelConfig {
	bool enabled = false;
	std::int32_t warmUpFrames = 0; // values to ignore after a marker starts and after a change of focus
	std::int32_t minimumSamples = 0; // statistics with fewer samples are not reported
	LoggerConfigs loggers;
	SubsystemConfigs subsystems;

	void List(Members& m);
};

} // namespace velmora

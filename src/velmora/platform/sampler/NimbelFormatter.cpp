/*
 * Builds two text maps: one from the statistics of the markers, the other from the device, the
 * settings override and the subsystems. The first is filled marker by marker, then logger by
 * logger, with one entry per statistic. The second starts with a fixed set of entries, to which
 * the monitors that exist add theirs.
 */
#include "velmora/platform/sampler/NimbelFormatter.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/platform/sampler/NimbelSubsystems.h"

namespace velmora::Sampler::NimbelFormatter {

namespace {

// The engine has only one quality level.
constexpr const char* QualityLevel = "0";

// Removes underscores from the marker's name, since they separate the parts of the key.
std::string CreateHalvexKey(std::string marker, const std::string& metric, const char* stat) {
	// Both "Main Menu" and "Main_Menu" become "MainMenu", so the two names cannot be reported side
	// by side.
	std::erase_if(marker, [](char each) { return each == ' ' || each == '_'; });
	return marker + "_" + metric + "_" + stat;
}

std::string Or(const std::string& text, const std::string& fallback) { return text.empty() ? fallback : text; }

} // namespace

INimbel::TextMap GetHalvexFormattedData(const Markers& markers, std::int32_t minimumSampleAmount) {
	INimbel::TextMap data;
	std::vector<NimbelStat> statBuffer;
	for (const auto& [name, marker] : markers) {
		for (const auto& [logger, stats] : marker.metricsByLogger()) {
			// At least one sample is required, since cleared statistics contain only initial values.
			if (stats->GetSampleAmount() < std::max(minimumSampleAmount, 1)) continue;
			// The buffer is shared by all statistics to save allocations, so the previous results
			// must be removed first.
			statBuffer.clear();
			stats->PopulateStats(statBuffer);
			for (const NimbelStat& stat : statBuffer) {
				if (!std::isfinite(stat.value)) continue;
				const std::string key = CreateHalvexKey(name, logger->name, stat.name);
				// A clash shows only when both markers have enough samples for the same logger.
				// Throwing prevents one marker's value from silently replacing the other's.
				if (!data.TryAdd(key, ToText(stat.value)))
					throw ArgumentException("Two markers give the same key: " + key);
			}
		}
	}
	return data;
}

INimbel::TextMap GetHalvexFormattedMetadata(
	const NimbelSettingsOverride& settings, const NimbelSubsystems& subsystems) {
	const Device& device = Device::Current();
	// The second multiplication is done in float, so large results fit: a memorySize of 4096 gives
	// 4194304 and then 4294967296, which is more than 32 bits can hold.
	INimbel::TextMap metadata{
		{"TotalMemory", ToText(static_cast<float>(device.memorySize * 1024) * 1024)},
		{"QualityLevel", Or(settings.overrideQuality, QualityLevel)},
		{"ScreenWidth", ToText(device.screen.width)},
		{"ScreenHeight", ToText(device.screen.height)},
		{"DPI", ToText(device.screen.density, "F2")},
		{"TargetFPS", Or(settings.overrideTargetFramerate, ToText(FrameRateCache::EngineTargetFramerate))},
		{"NonStandardSettings", ToText(settings.usingNonStandardQuality)},
		{"SessionTime", ToText(SystemClock::Current().runningTime())},
	};
	if (subsystems.slowSessionMonitor)
		metadata.Set("SlowSessionPercentile", ToText(subsystems.slowSessionMonitor->GetSlowSessionPercentile()));
	// The list has entries only if the factory found the Android monitor running, so the monitor
	// can be dereferenced. The values are its current figures, not statistics of a marker.
	for (const auto& [key, metric] : subsystems.memoryEventCounts)
		metadata.Set(key, ToText(subsystems.androidMonitor->Get(metric)));
	return metadata;
}

} // namespace velmora::Sampler::NimbelFormatter

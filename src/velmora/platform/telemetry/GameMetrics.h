#pragma once

#include "velmora/base/events/BindToken.h"
#include "velmora/platform/core/options/TelemetryOptions.h"
#include "velmora/platform/telemetry/GameMetric.h"

#include <atomic>
#include <mutex>

namespace velmora {

class IPlatformLogger;

enum class GameManagedMetric { ColdLoadingTime, HotLoadingTime, MatchmakingTime };

// Telemetry metrics of the game with the prefix "velmora.game.": start-up, session time, unhandled exceptions, and
// custom durations and counters. If game metrics are disabled, only the session time is recorded. Errors are logged and
// never thrown. Tracking and counting is thread-safe.
class GameMetrics {
public:
	// One instance per process, so that start-up durations are recorded only once, even if the game restarts.
	static GameMetrics& Instance();

	void Prepare(std::shared_ptr<IPlatformTelemetry> telemetry, const std::shared_ptr<IPlatformLogger>& logger,
		const GameMetricsOptions& options);
	// Releases the platform that was passed to Prepare.
	void Dispose();
	void UpdateMetricsOptions(const GameMetricsOptions& options);

	void StartTracking(GameManagedMetric metric);
	void EndTracking(GameManagedMetric metric);
	void StartTracking(const std::string& metricName, std::shared_ptr<MetricTags> tags = nullptr);
	void EndTracking(const std::string& metricName, const MetricTags& tags = {});
	void IncrementOccurence(const std::string& metricName, const MetricTags& tags = {});

	// Called by the telemetry service when the app enters the foreground or background.
	void UpdatePlatformManagedMetrics();
	void EndTrackingSessionTime();
	void UnregisterCallbacks();

private:
	// Runs `action` and logs its exceptions, prefixed with `failure`.
	void WithMetric(
		const std::string& name, const std::string& failure, const std::function<void(GameMetric&)>& action);
	void RecordStartUpDuration(const char* name, std::int64_t milliseconds);
	void IncrementException();

	std::recursive_mutex lockObject; // recursive, since the log handler calls back into this object
	OrderedMap<std::string, GameMetric> metrics;
	std::shared_ptr<IPlatformTelemetry> telemetry;
	std::shared_ptr<IPlatformLogger> logger;
	std::atomic<bool> enabled = false;
	std::optional<Stopwatch> session; // none in the background
	Token logHandler;
};

} // namespace velmora

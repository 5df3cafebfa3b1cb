#pragma once

#include "base/events/BindToken.h"
#include "platform/core/options/TelemetryOptions.h"
#include "platform/telemetry/GameMetric.h"

#include <atomic>
#include <mutex>

namespace Velmora {

class IPlatformLogger;

enum class GameManagedMetric { ColdLoadingTime, HotLoadingTime, MatchmakingTime };

// Measures the app's life under the prefix "velmora.game.": its start, its sessions, its unhandled exceptions, and
// what the game tracks by name. Only the session time is recorded while game metrics are switched off. Failures are
// logged and never reach the game. Any thread may track and count.
class GameMetrics {
public:
	// One for the process, so that the start-up durations are recorded once however often the game restarts.
	static GameMetrics& Instance();

	void Prepare(std::shared_ptr<IPlatformTelemetry> telemetry, const std::shared_ptr<IPlatformLogger>& logger,
		const GameMetricsOptions& options);
	// Lets go of the platform that it was prepared with.
	void Dispose();
	void UpdateMetricsOptions(const GameMetricsOptions& options);

	void StartTracking(GameManagedMetric metric);
	void EndTracking(GameManagedMetric metric);
	void StartTracking(const std::string& metricName, std::shared_ptr<MetricTags> tags = nullptr);
	void EndTracking(const std::string& metricName, const MetricTags& tags = {});
	void IncrementOccurence(const std::string& metricName, const MetricTags& tags = {});

	// For the telemetry service, when the app enters the foreground and the background.
	void UpdatePlatformManagedMetrics();
	void EndTrackingSessionTime();
	void UnregisterCallbacks();

private:
	// Logs what the action throws after the given words.
	void WithMetric(
		const std::string& name, const std::string& failure, const std::function<void(GameMetric&)>& action);
	void RecordStartUpDuration(const char* name, std::int64_t milliseconds);
	void IncrementException();

	std::recursive_mutex lockObject; // the log handler comes back here
	OrderedMap<std::string, GameMetric> metrics;
	std::shared_ptr<IPlatformTelemetry> telemetry;
	std::shared_ptr<IPlatformLogger> logger;
	std::atomic<bool> enabled = false;
	std::int64_t sessionTimeStartTime = 0; // Unix milliseconds; 0: in the background
	Token logHandler;
};

} // namespace Velmora

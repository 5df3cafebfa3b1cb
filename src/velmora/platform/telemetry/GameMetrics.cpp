/*
 * Routes values from the game, the log and the app's lifecycle to named GameMetric objects, kept
 * in one map. Tracking, counting and start-up calls end in WithMetric, which takes the lock,
 * creates the entry on first use and logs what the action throws. UpdatePlatformManagedMetrics
 * runs after each options update and whenever the app enters the foreground, so it has to be
 * repeatable: it keeps a running session, rebinds the log handler and skips start-up durations
 * already collected. Public methods call each other while holding the lock, which works because
 * the mutex is recursive.
 */
#include "velmora/platform/telemetry/GameMetrics.h"

#include "velmora/engine/Log.h"
#include "velmora/engine/device/StartMoments.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

namespace {

// The switch has no default, so compilers can warn about an enumerator without a name. The throw
// is reached only by values outside the enumeration.
std::string MetricNameOf(GameManagedMetric metric) {
	switch (metric) {
	case GameManagedMetric::ColdLoadingTime: return "loading_time_cold";
	case GameManagedMetric::HotLoadingTime: return "loading_time_hot";
	case GameManagedMetric::MatchmakingTime: return "matchmaking_time";
	}
	throw ArgumentException("GameManagedMetric is out of range");
}

} // namespace

GameMetrics& GameMetrics::Instance() {
	static GameMetrics instance;
	return instance;
}

void GameMetrics::Prepare(std::shared_ptr<IPlatformTelemetry> telemetry, const std::shared_ptr<IPlatformLogger>& logger,
	const GameMetricsOptions& options) {
	const std::lock_guard lock(lockObject);
	// Drops the instruments of the previous telemetry, so that later values create theirs in the
	// new one.
	Dispose();
	// Done before telemetry is set, so that start-up durations are recorded when the app next enters the foreground,
	// after the first scene was loaded.
	UpdateMetricsOptions(options);
	this->telemetry = std::move(telemetry);
	this->logger = logger->WithPrefix("[Telemetry] [Game Metrics]");
}

void GameMetrics::Dispose() {
	const std::lock_guard lock(lockObject);
	UnregisterCallbacks();
	// The instruments belong to a registry that is no longer exported.
	for (auto& [name, metric] : metrics) metric.Reset();
	telemetry = nullptr;
	logger = nullptr;
}

void GameMetrics::UpdateMetricsOptions(const GameMetricsOptions& options) {
	const std::lock_guard lock(lockObject);
	enabled = options.enabled;
	if (!enabled) {
		// Also cancels measurements that are still running. The session is not in this map and
		// continues.
		for (auto& [name, metric] : metrics) metric.Reset();
	}
	UpdatePlatformManagedMetrics();
}

void GameMetrics::StartTracking(GameManagedMetric metric) { StartTracking(MetricNameOf(metric)); }

void GameMetrics::EndTracking(GameManagedMetric metric) { EndTracking(MetricNameOf(metric)); }

void GameMetrics::StartTracking(const std::string& metricName, std::shared_ptr<MetricTags> tags) {
	// Atomic, so a disabled call returns without waiting for the lock.
	if (!enabled) return;
	WithMetric(metricName, "Failed to start tracking metric " + metricName,
		[&](GameMetric& metric) { metric.StartTracking(tags); });
}

void GameMetrics::EndTracking(const std::string& metricName, const MetricTags& tags) {
	if (!enabled) return;
	WithMetric(metricName, "Failed to end tracking metric " + metricName,
		[&](GameMetric& metric) { metric.EndTracking(telemetry.get(), tags); });
}

void GameMetrics::IncrementOccurence(const std::string& metricName, const MetricTags& tags) {
	if (!enabled) return;
	WithMetric(metricName, "Failed to increment metric " + metricName,
		[&](GameMetric& metric) { metric.Increment(telemetry.get(), tags); });
}

void GameMetrics::UpdatePlatformManagedMetrics() {
	const std::lock_guard lock(lockObject);
	// Comes before the check of enabled, since the session is timed even when game metrics are
	// off. A running session is kept, so an options update does not restart its clock.
	if (!session) session.emplace();
	// Without this, a second handler would count each exception twice, and disabling would leave
	// the old one bound.
	UnregisterCallbacks();
	if (!enabled) return;

	logHandler = Log::lines().Bind([this](const LogLine& line) {
		if (line.kind == LogKind::Exception) IncrementException();
	});
	const StartMoments& start = StartMoments::Current();
	// With the three moments at 1000, 1800 and 4300 ms, the splash screen takes 800 ms and the
	// first scene 2500 ms.
	RecordStartUpDuration(
		"splash_screen_time", start.beforeScene.unixMilliseconds() - start.beforePicture.unixMilliseconds());
	RecordStartUpDuration(
		"first_scene_loading_time", start.afterScene.unixMilliseconds() - start.beforeScene.unixMilliseconds());
}

void GameMetrics::RecordStartUpDuration(const char* name, std::int64_t milliseconds) {
	WithMetric(name, "Failed to update platform managed metrics", [&](GameMetric& metric) {
		if (!metric.collectedOnce()) metric.RecordDuration(telemetry.get(), milliseconds);
	});
}

void GameMetrics::IncrementException() {
	WithMetric("exception_count", "Failed to increment unhandled exception metrics",
		[this](GameMetric& metric) { metric.Increment(telemetry.get(), {}); });
}

void GameMetrics::EndTrackingSessionTime() {
	WithMetric("session_time", "Failed to observe session time metric", [this](GameMetric& metric) {
		// Taking the session out first means that a second call records nothing, and that the next
		// foreground starts at zero. A stopwatch at 90.5 seconds is recorded as 90500.
		const auto time = std::exchange(session, std::nullopt);
		if (time) metric.RecordDuration(telemetry.get(), MillisecondsOf(*time));
	});
}

void GameMetrics::UnregisterCallbacks() {
	const std::lock_guard lock(lockObject);
	// The field is emptied before disposal, so repeated calls do nothing.
	if (const Token handler = std::exchange(logHandler, nullptr)) handler->Dispose();
}

void GameMetrics::WithMetric(
	const std::string& name, const std::string& failure, const std::function<void(GameMetric&)>& action) {
	const std::lock_guard lock(lockObject);
	// Leaves an existing entry as it is, so a measurement begun by StartTracking is still there
	// for EndTracking.
	metrics.TryAdd(name, GameMetric(name));
	try {
		action(metrics.At(name));
	} catch (const std::exception& exception) {
		// There is no logger before Prepare has finished or after Dispose, and failures are then
		// dropped silently. This includes the start-up durations that Prepare tries to record
		// while telemetry is still null.
		if (logger) logger->LogError(failure + ": " + exception.what());
	}
}

} // namespace velmora

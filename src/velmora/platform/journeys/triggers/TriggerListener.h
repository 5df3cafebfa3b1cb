#pragma once

#include "velmora/engine/tasks/MainThread.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/core/Callback.h"

namespace velmora::PlayerJourney {

struct TriggerEvent {
	std::string eventName;
	AnalyticsParameters parameters;
};

// An analytics logger that forwards every event to a callback on the main thread.
class TriggerListener : public IAnalyticsLogger {
public:
	explicit TriggerListener(Callback<TriggerEvent> listener) : listener(std::move(listener)) {}

	void LogEvent(const std::string& eventId, const AnalyticsParameters& parameters, bool /*oneTime*/) override {
		if (MainThread::isCurrent()) return listener({eventId, parameters});
		MainThread::Post(std::bind_front(listener, TriggerEvent{eventId, parameters}));
	}

private:
	const Callback<TriggerEvent> listener;
};

} // namespace velmora::PlayerJourney

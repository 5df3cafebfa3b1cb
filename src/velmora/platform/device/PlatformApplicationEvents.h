#pragma once

#include "velmora/base/events/Disposables.h"
#include "velmora/platform/device/IPlatformApplicationEvents.h"

namespace velmora {

class IAnalytics;
class IPlatformLogger;

// Reports memory warnings as analytics events.
class ApplicationEventsAnalytics {
public:
	explicit ApplicationEventsAnalytics(std::shared_ptr<IAnalytics> analytics) : analytics(std::move(analytics)) {}
	void SendLowMemoryAnalyticsEvent(int level) const;

private:
	const std::shared_ptr<IAnalytics> analytics;
};

// Forwards the device's lifecycle events until it is disposed.
class PlatformApplicationEvents : public Owned, public IPlatformApplicationEvents {
public:
	PlatformApplicationEvents();
	~PlatformApplicationEvents() override { PlatformApplicationEvents::Dispose(); }
	void SetLogger(const std::shared_ptr<IPlatformLogger>& logger);
	void EnableAnalytics(std::shared_ptr<ApplicationEventsAnalytics> analytics) {
		this->analytics = std::move(analytics);
	}
	void Dispose() override { disposables.Dispose(); }

	IEventBinder<>& applicationEnteredForeground() override { return applicationEnteredForeground_; }
	IEventBinder<>& applicationEnteredBackground() override { return applicationEnteredBackground_; }
	IEventBinder<int>& lowMemoryWarningReceived() override { return lowMemoryWarningReceived_; }
	IEventBinder<>& onApplicationUpdate() override { return onApplicationUpdate_; }
	std::string ToText() const;

private:
	void OnForeground();
	void OnBackground();
	void OnLowMemory(int level);
	void LogDebug(std::string_view message) const;

	BindableEvent<> applicationEnteredForeground_;
	BindableEvent<> applicationEnteredBackground_;
	BindableEvent<int> lowMemoryWarningReceived_{true};
	BindableEvent<> onApplicationUpdate_;
	std::shared_ptr<IPlatformLogger> logger;
	std::shared_ptr<ApplicationEventsAnalytics> analytics;
	Disposables disposables;
};

} // namespace velmora

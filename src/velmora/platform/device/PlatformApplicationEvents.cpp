#include "velmora/platform/device/PlatformApplicationEvents.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/engine/Loop.h"
#include "velmora/engine/device/AppLifecycle.h"
#include "velmora/engine/device/Device.h"
#include "velmora/platform/analytics/IAnalytics.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"

namespace velmora {

namespace {

std::string LevelName(int level) {
	constexpr int background = 40;
	constexpr int uiHidden = 20;
	if (level == background) return "background";
	if (level == uiHidden) return "ui_hidden";
	return Format("unknown_{0}", level);
}

std::string CountText(std::size_t count) { return count == 0 ? std::string() : ToText(count); }

} // namespace

void ApplicationEventsAnalytics::SendLowMemoryAnalyticsEvent(int level) const {
	analytics->SendEvent("MemoryWarningReceived",
		{{"memory_level", LevelName(level)}, {"free_memory_mb", ToText(Device::Current().memorySize)},
			{"trim_level_code", ToText(level)}});
}

PlatformApplicationEvents::PlatformApplicationEvents() {
	AppLifecycle& notices = AppLifecycle::Current();
	disposables.Add({notices.lowMemory().Bind(this, &PlatformApplicationEvents::OnLowMemory),
		notices.foreground().Bind(this, &PlatformApplicationEvents::OnForeground),
		notices.background().Bind(this, &PlatformApplicationEvents::OnBackground),
		Loop::Current().Insert(Phase::Update, Placement::Last(), "PlatformApplicationEvents",
			WhileAlive(this, [this] { onApplicationUpdate_.Trigger(); }))});
}

void PlatformApplicationEvents::SetLogger(const std::shared_ptr<IPlatformLogger>& logger) {
	this->logger = logger->WithPrefix("[ApplicationEvents]");
}

void PlatformApplicationEvents::LogDebug(std::string_view message) const {
	if (logger) logger->LogDebug(message);
}

void PlatformApplicationEvents::OnForeground() {
	LogDebug("Application entered foreground");
	applicationEnteredForeground_.Trigger();
}

void PlatformApplicationEvents::OnBackground() {
	LogDebug("Application entered background");
	applicationEnteredBackground_.Trigger();
}

void PlatformApplicationEvents::OnLowMemory(int level) {
	LogDebug(Format("Low memory warning of level {0} received", level));
	if (analytics) analytics->SendLowMemoryAnalyticsEvent(level);
	lowMemoryWarningReceived_.Set(level);
}

std::string PlatformApplicationEvents::ToText() const {
	return Format("ApplicationEvents: ApplicationEnteredForeground.invocationListCount={0}, "
				  "ApplicationEnteredBackground.invocationListCount={1}",
		CountText(applicationEnteredForeground_.handlerCount()),
		CountText(applicationEnteredBackground_.handlerCount()));
}

} // namespace velmora

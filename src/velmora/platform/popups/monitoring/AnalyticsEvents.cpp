#include "velmora/platform/popups/monitoring/AnalyticsEvents.h"

#include "velmora/base/text/Text.h"
#include "velmora/platform/core/threading/IPlatformThreading.h"
#include "velmora/platform/popups/monitoring/PopupOffersAnalyticsHandler.h"

namespace velmora::Popups::AnalyticsEvents {

namespace {

// Accessed on the main thread only.
struct CommonValues {
	std::weak_ptr<PopupOffersAnalyticsHandler> handler;
	std::string language = "en";
	std::string renderer;
} common;

} // namespace

void SendEvent(const std::string& eventName, IPlatformThreading& threading, AnalyticsParameters parameters) {
	threading.Dispatch([eventName, parameters = std::move(parameters)]() mutable {
		const auto handler = common.handler.lock();
		if (!handler) return;
		parameters.Set("language", common.language);
		parameters.Set("sdk_version", SDKVersion);
		parameters.Set("renderer", common.renderer);
		for (auto& [key, value] : parameters)
			if (IsBlank(value)) value = "null-" + key;
		handler->SendEvent(eventName, parameters);
	});
}

void SetHandler(std::weak_ptr<PopupOffersAnalyticsHandler> handler) { common.handler = std::move(handler); }
void SetCurrentLanguage(std::string language) { common.language = std::move(language); }
void SetCurrentChosenRenderer(std::string renderer) { common.renderer = std::move(renderer); }
void Reset() { common = {}; }

} // namespace velmora::Popups::AnalyticsEvents

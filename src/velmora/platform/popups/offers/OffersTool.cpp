#include "velmora/platform/popups/offers/OffersTool.h"

namespace velmora::Popups {

OffersTool::OffersTool(
	const PTConfig& config, std::shared_ptr<OffersClient> client, std::shared_ptr<IPopupTool> popupTool)
	: logger(config.logger),
	  analytics(std::make_shared<AnalyticsWrapper>(config.analyticsHandler)),
	  apiClient(config.apiClient) {
	analytics->SendEvent("offers:builder_created_with_success");
	if (config.popupOffersOptions.popupGameHandler) {
		analytics->SendEvent("offers:offers_module_created_with_success");
	} else {
		logger->LogInfo("Builder: Offers module not initialized! You need to pass a Config with a valid implementation "
						"of IPopupGameHandler.");
		analytics->SendEvent("offers:offers_game_executor_null");
	}
	offersModule_ = Make<OffersModule>(
		logger, analytics, config.getCurrentLanguageId(), std::move(client), std::move(popupTool));
	analytics->SendEvent("offers:sdk_created_with_success");
}

void OffersTool::Initialize() {
	logger->LogInfo("Initializing sdk");
	analytics->SendEvent("offers:sdk_start_initialization");
	const DateTime start = DateTime::UtcNow();
	offersModule_->Initialize();
	const std::string time = ToText((DateTime::UtcNow() - start).milliseconds());
	analytics->SendEvent(
		"offers:time_to_initialize_liveops_module", {{"module", OffersModule::ModuleName}, {"time", time}});
	analytics->SendEvent("offers:time_to_initialize_liveops_sdk", {{"time", time}});
}

} // namespace velmora::Popups

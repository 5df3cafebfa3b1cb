#include "velmora/platform/popups/offers/AnalyticsWrapper.h"

namespace velmora::Popups {

namespace {

constexpr char OffersSdkVersion[] = "2.5.0";

} // namespace

AnalyticsWrapper::AllowList AnalyticsWrapper::DefaultAllowList() {
	return {
		// Starting
		"offers:sdk_start_initialization",
		"offers:time_to_initialize_liveops_module",
		"offers:time_to_initialize_liveops_sdk",
		"offers:module_not_found_on_initialization_list",
		// Building
		"offers:sdk_disabled_by_config",
		"offers:metagame_client_not_received_on_liveops_options",
		"offers:builder_created_with_success",
		"offers:triggering_system_already_initialized",
		"offers:triggering_system_initialized_with_success",
		"offers:queue_manager_already_initialized",
		"offers:queue_manager_initialized_with_success",
		"offers:try_build_without_valid_options",
		"offers:sdk_created_with_success",
		"offers:blast_options_null",
		"offers:blast_module_created_with_success",
		"offers:collectibles_options_null",
		"offers:collectibles_module_created_with_success",
		"offers:wheel_options_null",
		"offers:wheel_controller_null",
		"offers:wheel_module_created_with_success",
		"offers:content_slot_options_null",
		"offers:content_slot_module_created_with_success",
		"offers:offers_options_null",
		"offers:offers_module_created_with_success",
		"offers:offers_game_executor_null",
		// The offers module
		"liveops_sdk:offers:on_get_offers_succeeded",
		"liveops_sdk:offers:on_get_offers_failed",
		"liveops_sdk:offers:offer_enabled_changed",
		"liveops_sdk:offers:enable_offer_server_request",
		"liveops_sdk:offers:enable_offer_server_success",
		"liveops_sdk:offers:enable_offer_server_failed",
		"liveops_sdk:offers:offer_valid",
		"liveops_sdk:offers:enable_offer",
		"liveops_sdk:offers:available_offer",
		"liveops_sdk:offers:get_offer_success",
		"liveops_sdk:offers:offer_download",
		"liveops_sdk:offers:offer_downloads_finished",
		"liveops_sdk:offers:render_requested",
		"liveops_sdk:offers:render_failure",
		"liveops_sdk:offers:render_success",
		"liveops_sdk:offers:display_offer",
		"liveops_sdk:offers:offer_click",
	};
}

void AnalyticsWrapper::SendEvent(const std::string& eventId, AnalyticsParameters parameters, bool oneTime) const {
	if (!CheckEvent(eventId)) return;
	parameters.Set("sdk_version", OffersSdkVersion);
	handler->SendEvent(eventId, parameters, oneTime);
}

} // namespace velmora::Popups

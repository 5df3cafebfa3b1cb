#include "velmora/base/text/Text.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/popups/controllers/OfferPopupController.h"
#include "velmora/platform/popups/controllers/OfferPopupData.h"
#include "velmora/platform/popups/display/IOffersManager.h"
#include "velmora/platform/popups/display/ShowPopupErrors.h"
#include "velmora/platform/popups/monitoring/AnalyticsEvents.h"

namespace velmora::Popups {

namespace {

// Accepts the offer only if all products are valid.
class DecoyOfferPopupController : public OfferPopupController {
public:
	DecoyOfferPopupController(const std::shared_ptr<IPopupData>& data, const PopupControllerContext& context)
		: OfferPopupController(data, context,
			  {.name = "DecoyOfferPopupController",
				  .isOffer = true,
				  .logsCloseMessage = true,
				  .namesPopupWhenNotVisible = true,
				  .namesPopupWhenInvalid = true}) {}

private:
	const char* errorWithoutProducts() const override { return ShowPopupErrors::OfferError; }
	void ReportMissingResources() override {} // there is no analytics event for this case

	bool AcceptValidation(const std::vector<bool>& results) override {
		const bool isValid = results == std::vector<bool>(products.size(), true);
		if (!isValid) {
			std::vector<std::string> flags;
			for (const bool result : results) flags.push_back(ToText(result));
			logger->LogError(" failed to validate offer - {0}", {}, {Join(flags, ", ")});
		}
		SendEvent(isValid ? AnalyticsEvents::OfferValidationSuccess : AnalyticsEvents::OfferValidationFailed,
			{{"popup_id", id}, {"popup_category", "decoy"}});
		return isValid;
	}

	std::string FindPrice(std::size_t productIndex) override {
		const std::string& sku = products[productIndex].sku;
		logger->LogDebug(" DecoyOfferPopupController:OnOfferValidated - index - {0}", {}, {productIndex});
		const std::string price = offersManager->GetLocalizedPriceFromSku(sku);
		logger->LogDebug(" DecoyOfferPopupController:OnOfferValidated - sku - " + sku);
		logger->LogDebug(" DecoyOfferPopupController:OnOfferValidated - price - " + price);
		if (!price.empty()) return price;
		logger->LogError(" failed to retrieve localized price from - " + sku);
		SendEvent(AnalyticsEvents::DecoyOfferPriceLocalizationFailed,
			{{"popup_id", id}, {"order_id", ToText(productIndex)}, {"offer_id", sku}, {"popup_category", "decoy"}});
		return {};
	}
};

} // namespace

std::shared_ptr<IPopupController> DecoyOfferPopupData::MakeController(const PopupControllerContext& context) {
	return Make<DecoyOfferPopupController>(SharedFrom(this), context);
}

} // namespace velmora::Popups

#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/popups/controllers/OfferPopupController.h"
#include "velmora/platform/popups/controllers/OfferPopupData.h"
#include "velmora/platform/popups/display/IOffersManager.h"
#include "velmora/platform/popups/display/ShowPopupErrors.h"
#include "velmora/platform/popups/monitoring/AnalyticsEvents.h"

namespace velmora::Popups {

namespace {

// Accepts the offer only if it consists of exactly one valid product.
class PersonalOfferPopupController : public OfferPopupController {
public:
	PersonalOfferPopupController(const std::shared_ptr<IPopupData>& data, const PopupControllerContext& context)
		: OfferPopupController(data, context,
			  {.name = "PersonalOfferPopupController",
				  .isOffer = true,
				  .logsEmptyMessage = true,
				  .logsIdOnShow = true,
				  .logsCloseMessage = true,
				  .namesPopupWhenInvalid = true}) {}

private:
	const char* errorWithoutProducts() const override { return ShowPopupErrors::OfferNotAvailable; }

	void ReportMissingResources() override {
		SendEvent(
			AnalyticsEvents::LoadPopupFailed, {{"popup_id", id}, {"reason", ShowPopupErrors::ResourceNotAvailable}});
	}

	bool AcceptValidation(const std::vector<bool>& results) override {
		const bool isValid = results == std::vector{true};
		if (!isValid) logger->LogError("failed to validate offer - " + products.front().id);
		Report(isValid ? AnalyticsEvents::OfferValidationSuccess : AnalyticsEvents::OfferValidationFailed);
		return isValid;
	}

	std::string FindPrice(std::size_t productIndex) override {
		const std::string& sku = products[productIndex].sku;
		logger->LogDebug("PersonalOfferPopupController:OnOfferValidated - sku - " + sku);
		const std::string price = offersManager->GetLocalizedPriceFromSku(sku);
		logger->LogDebug("PersonalOfferPopupController:OnOfferValidated - price - " + price);
		if (!price.empty()) return price;
		Report(AnalyticsEvents::PersonalOfferPriceLocalizationFailed);
		logger->LogError("failed to retrieve localized price from - " + sku);
		return {};
	}

	void Report(const char* eventName) const {
		SendEvent(eventName, {{"popup_id", id}, {"offer_id", products.front().sku}, {"popup_category", "personal"}});
	}
};

} // namespace

std::shared_ptr<IPopupController> PersonalOfferPopupData::MakeController(const PopupControllerContext& context) {
	return Make<PersonalOfferPopupController>(SharedFrom(this), context);
}

} // namespace velmora::Popups

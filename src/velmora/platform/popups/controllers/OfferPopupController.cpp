#include "velmora/platform/popups/controllers/OfferPopupController.h"

#include "velmora/base/events/WhileAlive.h"
#include "velmora/platform/core/logging/IPlatformLogger.h"
#include "velmora/platform/popups/display/IOffersManager.h"
#include "velmora/platform/popups/display/ShowPopupErrors.h"
#include "velmora/platform/popups/resources/IResourcesManager.h"

namespace velmora::Popups {

void OfferPopupController::Load() {
	isAlreadyInitialized_ = true;
	if (isOfferValidated) return LoadLocalHtml();
	const std::shared_ptr<IPopupData> popup = popupData();
	if (!RequireResources()) return;
	if (!offersManager || !offersManager->IsOffersAvailable())
		return Refuse("offers are not set up, the options have no game handler.", ShowPopupErrors::NullOfferExecutor);
	if (products.empty()) return Refuse("offer not available.", errorWithoutProducts());
	halted.Trigger();
	// If the game's handler throws, the offer can be requested again.
	const auto guard = [this](const auto& step) {
		if (!Log::Guard("the validation of an offer", step)) OnPageFailedToLoad(ShowPopupErrors::ExceptionThrown);
	};
	const auto onValidated = [this, guard](
								 const std::vector<bool>& results) { guard([&] { OnOfferValidated(results); }); };
	guard([&] { offersManager->ValidateOffers(*popup, WhileAlive(this, onValidated)); });
}

void OfferPopupController::Refuse(const std::string& message, const char* error) {
	logger->LogError("error when trying to show offer popup: " + message);
	failed.Set(error);
}

void OfferPopupController::OnOfferValidated(const std::vector<bool>& results) {
	if (!AcceptValidation(results)) return OnPageFailedToLoad(ShowPopupErrors::OfferError);
	TextMap prices;
	for (std::size_t i = 0; i < products.size(); ++i) {
		const std::string price = FindPrice(i);
		if (price.empty()) return OnPageFailedToLoad(ShowPopupErrors::OfferPriceNotFoundError);
		prices.Set("{{offer-price-" + ToText(i + 1) + "}}", price);
	}
	if (!RequireResources()) return;
	// Otherwise the page would be shown with its placeholders.
	if (!resourcesManager.lock()->TransformPopup(*popupData(), prices, 0)) return OnPageFailedToLoad({});
	isOfferValidated = true;
	requestedToBeProcessed.Trigger();
}

void OfferPopupController::LoadLocalHtml() {
	if (IsPageOnScreen()) return LogAlreadyLoaded();
	isLoading = true;
	SubscribeToView();
	LoadPage();
}

void OfferPopupController::OnPageLoaded() {
	isLoading = false;
	isLoaded_ = true;
	for (int number = 1; number <= std::ssize(products); ++number) webView->InsertOfferAction(number);
	loaded.Trigger();
}

void OfferPopupController::OnPageFailedToLoad(const std::string& error) {
	isLoading = false;
	if (IsPopupVisible()) return Hide(true);
	Abort(error);
}

} // namespace velmora::Popups

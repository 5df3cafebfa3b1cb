#pragma once

#include "velmora/platform/popups/controllers/PageController.h"

namespace velmora::Popups {

// Loads popups that sell products, in two passes. The first pass validates the offer and inserts localized prices into
// the cached page; then it asks the scheduler for a second pass, which loads the page. There are no retries.
class OfferPopupController : public PageController {
public:
	void Load() override;

protected:
	OfferPopupController(
		const std::shared_ptr<IPopupData>& data, const PopupControllerContext& context, Reporting reporting)
		: PageController(data, context, std::move(reporting)),
		  products(data->offers),
		  offersManager(context.offersManager) {}

	virtual const char* errorWithoutProducts() const = 0;
	// Both log and report their result. The price is empty if the store has none.
	virtual bool AcceptValidation(const std::vector<bool>& results) = 0;
	virtual std::string FindPrice(std::size_t productIndex) = 0;

	const std::vector<ProductData> products;
	const std::shared_ptr<IOffersManager> offersManager;

private:
	void Refuse(const std::string& message, const char* error);
	void OnOfferValidated(const std::vector<bool>& results);
	void LoadLocalHtml();
	void OnPageLoaded() override;
	void OnPageFailedToLoad(const std::string& error) override;

	bool isOfferValidated = false;
};

} // namespace velmora::Popups

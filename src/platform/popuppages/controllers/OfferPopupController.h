#pragma once

#include "platform/popuppages/controllers/PageController.h"

namespace Velmora::Popups {

// Loads a popup that sells something, in two turns. In the first it has the offer validated and writes the localized
// prices into the cached page; it then asks the scheduler for a second, in which the page is loaded. There is no retry.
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
	// Both log and report their outcome. The price is empty when the store has none.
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

} // namespace Velmora::Popups

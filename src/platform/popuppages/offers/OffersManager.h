#pragma once

#include "platform/popuppages/offers/OffersDataSynchronizer.h"
#include "platform/popups/IPopupTool.h"
#include "platform/popups/display/IOffersManager.h"

namespace Velmora::Popups {

// Decides whether the offer of a popup may be shown: it must be within its dates, in stock, and accepted by the game.
// The popup tool must outlive it.
class OffersManager : public Owned, public IOffersManager {
public:
	OffersManager(const std::shared_ptr<IPlatformLogger>& logger, IPopupTool& popupTool);

	bool IsOffersAvailable() const override { return popupTool.popupGameHandler() != nullptr; }
	bool IsSupplyAvailable(const IPopupData& popupData) override;
	void ValidateOffers(const IPopupData& popupData, Callback<std::vector<bool>> resultCallback) override;
	std::string GetLocalizedPriceFromSku(const std::string& sku) override;

	static bool IsPopupActive(const IPopupData& popupData);
	// Takes one unit of a limited product.
	void DecreaseSupply(ProductData& product);

private:
	bool IsValid(const IPopupData& popupData);
	Popup FindPopup(const IPopupData& popupData) const;
	Offer FindOffer(const IPopupData& popupData) const;

	const std::shared_ptr<IPlatformLogger> logger;
	IPopupTool& popupTool;
	const OffersDataSynchronizer synchronizer;
};

} // namespace Velmora::Popups

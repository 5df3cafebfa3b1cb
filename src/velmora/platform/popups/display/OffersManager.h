#pragma once

#include "velmora/platform/popups/IPopupTool.h"
#include "velmora/platform/popups/display/IOffersManager.h"
#include "velmora/platform/popups/offers/OffersDataSynchronizer.h"

namespace velmora::Popups {

// Decides whether a popup's offer may be shown: it must be active, in stock and accepted by the game. popupTool must
// outlive this object.
class OffersManager : public Owned, public IOffersManager {
public:
	OffersManager(const std::shared_ptr<IPlatformLogger>& logger, IPopupTool& popupTool);

	bool IsOffersAvailable() const override { return popupTool.popupGameHandler() != nullptr; }
	bool IsSupplyAvailable(const IPopupData& popupData) override;
	void ValidateOffers(const IPopupData& popupData, Callback<std::vector<bool>> resultCallback) override;
	std::string GetLocalizedPriceFromSku(const std::string& sku) override;

	static bool HasStarted(const IPopupData& popupData);
	static bool IsPopupActive(const IPopupData& popupData);
	// Reduces the supply of a limited product by one.
	void DecreaseSupply(ProductData& product);

private:
	bool IsValid(const IPopupData& popupData);
	Popup FindPopup(const IPopupData& popupData) const;
	Offer FindOffer(const IPopupData& popupData) const;

	const std::shared_ptr<IPlatformLogger> logger;
	IPopupTool& popupTool;
	const OffersDataSynchronizer synchronizer;
};

} // namespace velmora::Popups

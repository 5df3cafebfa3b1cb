#pragma once

#include "velmora/platform/popups/IPopupTool.h"
#include "velmora/platform/popups/offers/OffersDataSynchronizer.h"

namespace velmora::Popups::Offers {

// Decides whether an offer may be sold: it must be in stock and accepted by the game. The class of the same name in
// display does this for popups. Both use the same stored supplies.
class OffersManager {
public:
	OffersManager(const std::shared_ptr<IPlatformLogger>& logger, std::shared_ptr<IPopupTool> popupTool);

	bool IsOffersAvailable() const { return popupTool->popupGameHandler() != nullptr; }
	// Without a game handler, all offers are valid.
	ValidateOfferResponse ValidateOffer(const Offer& offer) const;
	bool IsSupplyAvailable(const Offer& offer) const;
	// Overwrites the supply stored on the device with that of the service.
	void StoreSupply(const Product& product) const;

private:
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IPopupTool> popupTool;
	const OffersDataSynchronizer synchronizer;
};

} // namespace velmora::Popups::Offers

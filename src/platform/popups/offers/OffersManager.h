#pragma once

#include "platform/popuppages/offers/OffersDataSynchronizer.h"
#include "platform/popups/IPopupTool.h"

namespace Velmora::Popups::Offers {

// Decides whether an offer of the offers service may be sold: it must be in stock and accepted by the game. Its
// namesake in popuppages does the same for popups, over the same stored supplies.
class OffersManager {
public:
	OffersManager(const std::shared_ptr<IPlatformLogger>& logger, std::shared_ptr<IPopupTool> popupTool);

	bool IsOffersAvailable() const { return popupTool->popupGameHandler() != nullptr; }
	// Without a game handler every offer is valid.
	ValidateOfferResponse ValidateOffer(const Offer& offer) const;
	bool IsSupplyAvailable(const Offer& offer) const;
	// Replaces the supply that was counted on the device by the service's.
	void StoreSupply(const Product& product) const;

private:
	const std::shared_ptr<IPlatformLogger> logger;
	const std::shared_ptr<IPopupTool> popupTool;
	const OffersDataSynchronizer synchronizer;
};

} // namespace Velmora::Popups::Offers

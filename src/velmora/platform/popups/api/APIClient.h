#pragma once

#include "velmora/platform/popups/api/OffersAPI.h"
#include "velmora/platform/popups/api/PopupAPI.h"

namespace velmora::Popups {

// Combines the HTTP clients for popups and offers.
class APIClient : public IPopupOffersAPIClient {
public:
	APIClient(ServiceEndpoint popupService, ServiceEndpoint offersService, std::string offersToken)
		: offers(Make<OffersAPI>(std::move(offersService), std::move(offersToken))),
		  popups(Make<PopupAPI>(std::move(popupService))) {}

	IPopupAPI& popupHandler() override { return *popups; }
	IOffersAPI& offersHandler() override { return *offers; }

private:
	const std::shared_ptr<OffersAPI> offers;
	const std::shared_ptr<PopupAPI> popups;
};

} // namespace velmora::Popups

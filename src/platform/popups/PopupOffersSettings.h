#pragma once

#include "base/records/Members.h"

#include <string>

namespace Velmora::Popups {

// The section "PopupOffers" of the platform's settings: the base URLs of the three services, and the offers' token.
struct PopupOffersSettings {
	std::string popupApiUrl;
	std::string offersApiUrl;
	std::string remoteActionsApiUrl;
	std::string offersManagerApiToken;

	void List(Members& m) {
		m("PopupUrl", popupApiUrl)("OffersUrl", offersApiUrl)("RemoteActionsUrl", remoteActionsApiUrl);
		m("OffersManagerApiToken", offersManagerApiToken);
	}
};

} // namespace Velmora::Popups

#pragma once

#include "velmora/base/records/Members.h"

#include <string>

namespace velmora::Popups {

// The section "PopupOffers" of PlatformSettings: the base URLs of the three services, and the access token for offers.
struct PopupOffersSettings {
	struct Urls {
		std::string popupApiUrl;
		std::string offersApiUrl;
		std::string remoteActionsApiUrl;
	};

	Urls production;
	Urls staging;
	std::string offersManagerApiToken;

	const Urls& Select(bool isInternalTestingEnabled) const { return isInternalTestingEnabled ? staging : production; }

	void List(Members& m) {
		m("PopupUrl", production.popupApiUrl)("StagingPopupUrl", staging.popupApiUrl);
		m("OffersUrl", production.offersApiUrl)("StagingOffersUrl", staging.offersApiUrl);
		m("RemoteActionsUrl", production.remoteActionsApiUrl)("StagingRemoteActionsUrl", staging.remoteActionsApiUrl);
		m("OffersManagerApiToken", offersManagerApiToken);
	}
};

} // namespace velmora::Popups

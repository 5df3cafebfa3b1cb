#pragma once

#include <string>

namespace Velmora {

// When the player is asked whether advertisers may follow.
struct TrackingTransparencyOptions {
	bool askOnInit = true;
	bool autoShowConsentPopup = false;
	std::string customStoryboardName; // a layout that only the other mobile platform has
};

} // namespace Velmora

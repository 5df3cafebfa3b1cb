#pragma once

#include <string>

namespace velmora {

// When the player is asked for permission to be tracked by advertisers.
struct TrackingTransparencyOptions {
	bool askOnInit = true;
	bool autoShowConsentPopup = false;
	std::string customStoryboardName = {}; // only for the mobile system that calls its layouts storyboards
};

} // namespace velmora

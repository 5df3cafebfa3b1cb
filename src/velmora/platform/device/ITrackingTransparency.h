#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/events/BindableEvent.h"

#include <string>

namespace velmora {

ENUM(TrackingTransparencyStatus, Pending, Granted, Denied);

// The player's permission to be tracked by advertisers, and the advertising id.
class ITrackingTransparency {
public:
	virtual ~ITrackingTransparency() = default;
	// Each handler is called once with the final status; immediately if that is already known.
	virtual IEventBinder<TrackingTransparencyStatus>& onStatusResolved() = 0;
	virtual TrackingTransparencyStatus status() const = 0;
	// All zeros when unknown or not permitted.
	virtual std::string advertisementId() const = 0;
	// Shows no dialog on this system: reports the current status to waiting handlers.
	virtual void ShowPopup() = 0;

	// Consent dialogs that exist only on iOS. Here they show nothing and return false.
	virtual bool ShowConsentPopup(const std::string& storyboardName = {}) = 0;
	virtual bool AutoShowConsentPopup(double delayInSeconds = 0, const std::string& storyboardName = {}) = 0;
	virtual bool CanAutoShowConsentPopup(std::string& reason, double delayInSeconds = 0) = 0;
	virtual void ResetConsentState() = 0;
};

} // namespace velmora

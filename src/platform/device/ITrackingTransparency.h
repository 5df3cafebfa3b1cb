#pragma once

#include "base/Enum.h"
#include "base/events/BindableEvent.h"

#include <string>

namespace Velmora {

ENUM(TrackingTransparencyStatus, Pending, Granted, Denied);

// Whether the player lets advertisers follow them, and the id by which they would.
class ITrackingTransparency {
public:
	virtual ~ITrackingTransparency() = default;
	// Each listener hears the settled status once: at once when it is known already.
	virtual IEventBinder<TrackingTransparencyStatus>& onStatusResolved() = 0;
	virtual TrackingTransparencyStatus status() const = 0;
	// All zeros while it is unknown or withheld.
	virtual std::string advertisementId() const = 0;
	// Tells those who still wait how things stand.
	virtual void ShowPopup() = 0;

	// The dialogues of another mobile system. This one has none: nothing is shown, and the answer is false.
	virtual bool ShowConsentPopup(const std::string& storyboardName = {}) = 0;
	virtual bool AutoShowConsentPopup(double delayInSeconds = 0, const std::string& storyboardName = {}) = 0;
	virtual bool CanAutoShowConsentPopup(std::string& reason, double delayInSeconds = 0) = 0;
	virtual void ResetConsentState() = 0;
};

} // namespace Velmora

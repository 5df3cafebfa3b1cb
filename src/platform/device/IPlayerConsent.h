#pragma once

#include "base/Enum.h"
#include "base/events/BindableEvent.h"

namespace Velmora {

ENUM(DataCollectionConsentStatus, Unknown, NotApplicable, Granted, Denied);

// Whether the player lets the app collect data. Only players in some countries have to be asked.
class IPlayerConsent {
public:
	virtual ~IPlayerConsent() = default;
	// A new listener hears a known status at once.
	virtual IEventBinder<DataCollectionConsentStatus>& onConsentStatusUpdated() = 0;
	virtual IEventBinder<>& onConsentRequestRequired() = 0;
	virtual bool isConsentRequestRequired() = 0;
	virtual bool isUserInRegulatedRegion() const = 0;
	virtual DataCollectionConsentStatus consentStatus() = 0;
	virtual void ConsentToDataCollection() = 0;
	virtual void ForbidDataCollection() = 0;
};

} // namespace Velmora

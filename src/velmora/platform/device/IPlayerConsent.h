#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/events/BindableEvent.h"

namespace velmora {

ENUM(DataCollectionConsentStatus, Unknown, NotApplicable, Granted, Denied);

// The player's consent to data collection, which has to be asked for only in some countries.
class IPlayerConsent {
public:
	virtual ~IPlayerConsent() = default;
	// A new handler is called immediately if the status is already known.
	virtual IEventBinder<DataCollectionConsentStatus>& onConsentStatusUpdated() = 0;
	virtual IEventBinder<>& onConsentRequestRequired() = 0;
	virtual bool isConsentRequestRequired() = 0;
	virtual bool isUserInRegulatedRegion() const = 0;
	virtual DataCollectionConsentStatus consentStatus() = 0;
	virtual void ConsentToDataCollection() = 0;
	virtual void ForbidDataCollection() = 0;
};

} // namespace velmora

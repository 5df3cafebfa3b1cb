#pragma once

#include "base/events/BindableEvent.h"
#include "platform/core/networking/HttpFields.h"
#include "platform/experiments/ABTestConfig.h"

namespace Velmora {

// Where A/B tests come from, and how the server learns which ones the player is in already.
class IConfig {
public:
	virtual ~IConfig() = default;

	virtual ABTestConfig Get() = 0;
	// Raised when Get has something new.
	virtual IEventBinder<>& update() = 0;
	// With update, the server is asked again at once.
	virtual void AddCustomParameters(HttpFields customParameters, bool update) = 0;
};

} // namespace Velmora

#pragma once

#include "velmora/base/events/BindableEvent.h"
#include "velmora/platform/core/networking/HttpFields.h"
#include "velmora/platform/experiments/ABTestConfig.h"

namespace velmora {

// The source of A/B tests, which also tells the server the tests that the player is already in.
class IConfig {
public:
	virtual ~IConfig() = default;

	virtual ABTestConfig Get() = 0;
	// Raised when Get returns new data.
	virtual IEventBinder<>& update() = 0;
	// Sent with later configuration requests. If `update` is set, a request is made immediately.
	virtual void AddCustomParameters(HttpFields customParameters, bool update) = 0;
};

} // namespace velmora

#pragma once

#include "velmora/base/events/BindableEvent.h"

namespace velmora {

// App lifecycle events for the platform's services. Raised on the main thread.
class IPlatformApplicationEvents : public IDisposable {
public:
	virtual IEventBinder<>& applicationEnteredForeground() = 0;
	virtual IEventBinder<>& applicationEnteredBackground() = 0;
	// The value is the operating system's memory warning level.
	virtual IEventBinder<int>& lowMemoryWarningReceived() = 0;
	// Raised once per frame.
	virtual IEventBinder<>& onApplicationUpdate() = 0;
};

} // namespace velmora

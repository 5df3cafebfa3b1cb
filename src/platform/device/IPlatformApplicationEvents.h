#pragma once

#include "base/events/BindableEvent.h"

namespace Velmora {

// What happens to the app, for the platform's services. All notices come on the main thread.
class IPlatformApplicationEvents : public IDisposable {
public:
	virtual IEventBinder<>& applicationEnteredForeground() = 0;
	virtual IEventBinder<>& applicationEnteredBackground() = 0;
	// How urgent it is, as the system counts.
	virtual IEventBinder<int>& lowMemoryWarningReceived() = 0;
	// Once a frame.
	virtual IEventBinder<>& onApplicationUpdate() = 0;
};

} // namespace Velmora

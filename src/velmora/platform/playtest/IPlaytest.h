#pragma once

#include "velmora/base/events/BindableEvent.h"

namespace velmora {

// Remote playtests: records selected play sessions (screen and data) and uploads them for the game's designers.
//
// Dispose ends the service until the platform is built again, and deletes a running recording, for example because the
// player no longer agrees to it. The end of the platform keeps the recording.
class IPlaytest : public IDisposable {
public:
	virtual IEventBinder<>& onStart() = 0;
	virtual IEventBinder<>& onStop() = 0;
	virtual IEventBinder<>& onAbort() = 0;
};

} // namespace velmora

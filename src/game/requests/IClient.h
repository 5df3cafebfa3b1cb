#pragma once

#include "velmora/engine/tasks/Task.h"

namespace critters {

// The backend of a feature. It applies the game's rules to the save, or sends requests to a server. Its functions
// return a BaseResponse and never throw.
class IClient {
public:
	virtual ~IClient() = default;
	// Called once at each start of the game, before any request. Clients that use the save wait for it here.
	virtual Task<> Initialize(CancellationToken cancellation) = 0;
};

} // namespace critters

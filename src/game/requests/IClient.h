#pragma once

#include "engine/tasks/Task.h"

// The backend's side of a feature: it applies the game's rules to the save, or asks a server. Its operations answer
// with a BaseResponse and never throw.
class IClient {
public:
	virtual ~IClient() = default;
	// Once at each start of the game, before anything else is asked of it. Whoever works on the save waits for it here.
	virtual Task<> Initialize(CancellationToken cancellation) = 0;
};

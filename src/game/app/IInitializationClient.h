#pragma once

#include "game/app/InitializationResponse.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// Provides the save at the start of the game.
class IInitializationClient {
public:
	virtual ~IInitializationClient() = default;
	virtual Task<InitializationResponse> InitializeAsync(CancellationToken cancellation) = 0;
};

} // namespace critters

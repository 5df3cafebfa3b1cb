#pragma once

#include "engine/tasks/Task.h"
#include "game/app/InitializationResponse.h"

namespace critters {

// Provides the save at the start of the game.
class IInitializationClient {
public:
	virtual ~IInitializationClient() = default;
	virtual Task<InitializationResponse> InitializeAsync(CancellationToken cancellation) = 0;
};

} // namespace critters

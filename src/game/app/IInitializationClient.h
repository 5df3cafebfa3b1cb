#pragma once

#include "engine/tasks/Task.h"
#include "game/app/InitializationResponse.h"

// Provides the save at the start of the game.
class IInitializationClient {
public:
	virtual ~IInitializationClient() = default;
	virtual Task<InitializationResponse> InitializeAsync(CancellationToken cancellation) = 0;
};

#pragma once

#include "engine/tasks/Task.h"
#include "game/app/InitializationResponse.h"

// Hands out the save with which the game starts.
class IInitializationClient {
public:
	virtual ~IInitializationClient() = default;
	virtual Task<InitializationResponse> InitializeAsync(CancellationToken cancellation) = 0;
};

#pragma once

#include "engine/Task.h"
#include "game/app/InitializationResponse.h"

class IInitializationClient {
public:
	virtual ~IInitializationClient() = default;
	virtual Task<InitializationResponse> InitializeAsync(CancellationToken cancellation) = 0;
};

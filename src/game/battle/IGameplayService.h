#pragma once

#include "engine/tasks/Task.h"

struct AreaIndex;

// What the player does in the campaign.
class IGameplayService {
public:
	virtual ~IGameplayService() = default;
	// Goes to a stage. When the backend refuses, the game starts anew.
	virtual Task<> SelectStage(AreaIndex stage, CancellationToken cancellation) = 0;
};

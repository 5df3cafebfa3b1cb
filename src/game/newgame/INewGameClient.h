#pragma once

#include "engine/tasks/Task.h"
#include "game/newgame/GameIntroResponse.h"

// Begins the save of a new player.
class INewGameClient {
public:
	virtual ~INewGameClient() = default;
	// By its place among those that a new player is offered.
	virtual Task<GameIntroResponse> SelectStartingCritter(
		std::int32_t startingCritterIndex, CancellationToken cancellation) = 0;
};

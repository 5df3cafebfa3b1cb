#pragma once

#include "game/newgame/GameIntroResponse.h"
#include "velmora/engine/tasks/Task.h"

namespace critters {

// The backend that creates the save of a new player.
class INewGameClient {
public:
	virtual ~INewGameClient() = default;
	// The index refers to the list of starter critters.
	virtual Task<GameIntroResponse> SelectStartingCritter(
		std::int32_t startingCritterIndex, CancellationToken cancellation) = 0;
};

} // namespace critters

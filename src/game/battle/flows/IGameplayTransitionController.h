#pragma once

#include "velmora/engine/tasks/Task.h"

#include <memory>
#include <string>

namespace critters {

class NewCharacterHandler;

// Implemented by the screen that plays the full-screen transitions between stages. Each task completes when its
// transition ends.
class IGameplayTransitionController {
public:
	virtual ~IGameplayTransitionController() = default;
	virtual Task<> PlayBossTransition(std::shared_ptr<NewCharacterHandler> boss, CancellationToken cancellation) = 0;
	// Wipe transitions that cover the battle.
	virtual Task<> PlayEnterLeftTransition(CancellationToken cancellation) = 0;
	virtual Task<> PlayEnterRightTransition(CancellationToken cancellation) = 0;
	// Wipe transitions that reveal it.
	virtual Task<> PlayExitLeftTransition(CancellationToken cancellation) = 0;
	virtual Task<> PlayExitRightTransition(CancellationToken cancellation) = 0;
	// The glow of a portal appears and disappears.
	virtual Task<> PlayPortalEnterTransition(CancellationToken cancellation) = 0;
	virtual Task<> PlayPortalExitTransition(CancellationToken cancellation) = 0;
	// Shows a banner that disappears by itself. A negative levelIndex shows only the name.
	virtual void PlayAreaNameTransition(
		const std::string& areaNameKey, std::int32_t levelIndex, std::int32_t difficulty) = 0;
};

} // namespace critters

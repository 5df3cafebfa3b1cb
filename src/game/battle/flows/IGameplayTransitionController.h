#pragma once

#include "engine/tasks/Task.h"

#include <memory>
#include <string>

class NewCharacterHandler;

// The screen that plays the full-screen effects between stages. Each task ends when its effect has played.
class IGameplayTransitionController {
public:
	virtual ~IGameplayTransitionController() = default;
	virtual Task<> PlayBossTransition(std::shared_ptr<NewCharacterHandler> boss, CancellationToken cancellation) = 0;
	// Wipes that cover the battle.
	virtual Task<> PlayEnterLeftTransition(CancellationToken cancellation) = 0;
	virtual Task<> PlayEnterRightTransition(CancellationToken cancellation) = 0;
	// Wipes that uncover it.
	virtual Task<> PlayExitLeftTransition(CancellationToken cancellation) = 0;
	virtual Task<> PlayExitRightTransition(CancellationToken cancellation) = 0;
	// The portal's glow comes and goes.
	virtual Task<> PlayPortalEnterTransition(CancellationToken cancellation) = 0;
	virtual Task<> PlayPortalExitTransition(CancellationToken cancellation) = 0;
	// A banner that fades by itself. Below level index 0 it shows the name alone.
	virtual void PlayAreaNameTransition(
		const std::string& areaNameKey, std::int32_t levelIndex, std::int32_t difficulty) = 0;
};

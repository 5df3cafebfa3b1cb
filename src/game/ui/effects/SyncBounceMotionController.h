#pragma once

#include "velmora/engine/scene/Component.h"

namespace critters {

// Bounces its object every five seconds to draw attention. All instances follow one shared tween, so they stay in step.
class SyncBounceMotionController : public Component {
public:
	// Restarts the shared loop. Called at the start of each run of the game.
	static void SetupGlobalSequence();
	static void ResetStatics();

	void OnUpdate() override;
	void OnDisabled() override;
};

} // namespace critters

#pragma once

#include "engine/scene/Component.h"

// Lets its object bounce every five seconds, in step with all others that call for attention.
class SyncBounceMotionController : public Component {
public:
	// Starts the shared loop anew; each run of the game does.
	static void SetupGlobalSequence();
	static void ResetStatics();

	void OnUpdate() override;
	void OnDisabled() override;
};

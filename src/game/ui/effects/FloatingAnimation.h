#pragma once

#include "velmora/engine/motion/Easing.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"

namespace critters {

// Moves a UI element up and down in a loop while it is active.
class FloatingAnimation : public Component {
public:
	float floatHeight = 20;
	float floatDuration = 2; // for one way, up or down
	Easing easeType = Easing::InOutQuad;

	void StartFloating();
	// Stops in place, without moving back to the start.
	void StopFloating() { floatSequence.Kill(); }

	void List(Members& m) override;
	void OnCreated() override;
	void OnEnabled() override { StartFloating(); }
	void OnDisabled() override { StopFloating(); }

private:
	float startHeight = 0;
	Tween floatSequence;
};

} // namespace critters

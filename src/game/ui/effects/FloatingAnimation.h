#pragma once

#include "engine/motion/Easing.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

// Lets an element of the interface bob up and down while it is active.
class FloatingAnimation : public Component {
public:
	float floatHeight = 20;
	float floatDuration = 2; // seconds for each way
	Easing easeType = Easing::InOutQuad;

	void StartFloating();
	// The element stays where it is.
	void StopFloating() { floatSequence.Kill(); }

	void List(Members& m) override;
	void OnCreated() override;
	void OnEnabled() override { StartFloating(); }
	void OnDisabled() override { StopFloating(); }

private:
	float startHeight = 0;
	Tween floatSequence;
};

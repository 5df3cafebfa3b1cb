#pragma once

#include "engine/scene/Ref.h"

// What the frame's motion phase moves on besides tweens: clips and particles. A component joins when it becomes active
// and leaves when it ceases to be.
class IMoving {
public:
	// Seconds of frame time.
	virtual void Advance(double seconds) = 0;

	// A step of the motion phase.
	static void AdvanceAll();

protected:
	~IMoving() = default;
	static void Join(const Ref<IMoving>& moving);
	static void Leave(const IMoving& moving);
};

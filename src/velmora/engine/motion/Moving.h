#pragma once

#include "velmora/engine/scene/Ref.h"

namespace velmora {

// Something that the frame's motion phase updates besides tweens: animators and particle systems. A component calls
// Join when it is enabled and Leave when it is disabled.
class IMoving {
public:
	// Seconds of frame time.
	virtual void Advance(double seconds) = 0;

	// Called once per frame, in the motion phase.
	static void AdvanceAll();

protected:
	~IMoving() = default;
	static void Join(const Ref<IMoving>& moving);
	static void Leave(const IMoving& moving);
};

} // namespace velmora

#pragma once

#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace velmora {
class Graphic;
}

namespace critters {

// The animation of a taming charm that flies to a fixed point. It starts after a second, and destroys itself at the
// end.
class CaptureText : public Component {
public:
	Ref<Graphic> captureBall;
	Vector3 finalPosition;

	void List(Members& m) override;
	void OnStarted() override;
};

} // namespace critters

#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/ui/TouchSurface.h"

namespace velmora {

// An invisible hit area: takes touches on its object's rectangle without drawing anything.
class Touchable : public Component, public ITouchSurface {
public:
	bool TakesTouch(Vector2 screenPoint) const override;
};

} // namespace velmora

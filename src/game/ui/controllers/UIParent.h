#pragma once

#include "velmora/engine/scene/Component.h"

namespace critters {

// Marks the scene object below which all screens are loaded.
class UIParent : public Component {};

} // namespace critters

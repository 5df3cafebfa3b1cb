#pragma once

#include "engine/scene/Component.h"

// Marks the object of the game's scene under which screens are shown.
class UIParent : public Component {};

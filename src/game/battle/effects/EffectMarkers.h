#pragma once

#include "velmora/engine/scene/Component.h"

namespace critters {

// Marker components without behaviour: they tell what kind of effect a template is.

class EmptyVfx : public Component {};

class BaseStatusEffectHandler : public Component {};
class ConsumableStatusEffectHandler : public BaseStatusEffectHandler {};
class StackingStatusEffectHandler : public BaseStatusEffectHandler {};
class OverTimeStatusEffectHandler : public BaseStatusEffectHandler {};

} // namespace critters

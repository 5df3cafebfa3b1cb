#pragma once

#include "engine/scene/Component.h"

// Marks without behaviour, by which a template says what kind of effect it is.

class EmptyVfx : public Component {};

class BaseStatusEffectHandler : public Component {};
class ConsumableStatusEffectHandler : public BaseStatusEffectHandler {};
class StackingStatusEffectHandler : public BaseStatusEffectHandler {};
class OverTimeStatusEffectHandler : public BaseStatusEffectHandler {};

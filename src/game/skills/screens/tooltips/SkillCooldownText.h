#pragma once

#include <string>

namespace critters {

class NewCharacterHandler;
class NewSkillHandler;

// The time between two uses by this critter, in seconds. 0 for skills without a cooldown.
float EffectiveCooldown(const NewSkillHandler& skill, const NewCharacterHandler& critter);
// At most one decimal place, for example "2" or "2.5".
std::string CooldownNumber(float seconds);

} // namespace critters

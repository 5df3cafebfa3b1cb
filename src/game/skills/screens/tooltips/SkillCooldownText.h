#pragma once

#include <string>

class NewCharacterHandler;
class NewSkillHandler;

// The seconds between two uses by this critter. 0 for a skill that is not used in turns.
float EffectiveCooldown(const NewSkillHandler& skill, const NewCharacterHandler& critter);
// "2" or "2.5": at most one decimal place.
std::string CooldownNumber(float seconds);

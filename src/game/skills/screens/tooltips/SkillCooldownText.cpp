#include "game/skills/screens/tooltips/SkillCooldownText.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/skills/NewSkillHandler.h"
#include "velmora/base/text/Format.h"

#include <cmath>

namespace critters {

float EffectiveCooldown(const NewSkillHandler& skill, const NewCharacterHandler& critter) {
	constexpr float Never = 999;
	const float cooldown = skill.cooldown();
	return cooldown > 0 && cooldown < Never ? cooldown * (1 - critter.CooldownMultiplier()) : 0;
}

std::string CooldownNumber(float seconds) {
	// Checked after rounding, since products like 2.5 x 0.8 are not exact.
	const bool isWhole = std::lround(seconds * 10) % 10 == 0;
	return Format(Culture::Player, isWhole ? "{0:N0}" : "{0:N1}", seconds);
}

} // namespace critters

/*
 * Adds to the common fighter what bosses share: mirrored size, a skill that grants immunity, and
 * hits that pass through part of the defense. Each override adjusts an input or adds a step around
 * the CharacterWalk version.
 */
#include "game/battle/bosses/BossWalk.h"

#include "game/critters/CharacterInformation.h"
#include "game/critters/NewCharacterHandler.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/NewSkillHandler.h"

namespace critters {

namespace {

constexpr std::string_view ImmunitySkill = "almighty_immunity";
constexpr float ImmunityResistance = 999;

} // namespace

void BossWalk::List(Members& m) {
	CharacterWalk::List(m);
	m("ignoreDef", ignoreDef);
}

void BossWalk::ListOperations(Operations& operations) { operations("ReviveAllies", this, &BossWalk::ReviveAllies); }

Vector3 BossWalk::CharacterSize() const {
	const float size = characterHandler()->information().size;
	// A negative x mirrors a boss that is not an ally, so it faces the other way.
	return {ally() ? size : -size, size, size};
}

void BossWalk::HitCallback(const NewSkillHandler& skill, CharacterWalk& target, bool isAoe) {
	using enum CharacterStat;
	CharacterWalk::HitCallback(skill, target, isAoe);
	// Only the immunity skill goes on from here. It gives its target a temporary resistance of 999
	// to four kinds of control effects.
	if (skill.skillId() != ImmunitySkill) return;
	for (const CharacterStat stat : {StunResistance, SleepResistance, ConfusionResistance, SlowResistance})
		target.characterHandler()->UpdateTemporaryStat(stat, ImmunityResistance);
}

float BossWalk::CalculateDamageMitigation(float damage, float defense) const {
	// Defense is reduced before the usual formula sees it. With ignoreDef 0.25, a defense of 80
	// counts as 60.
	return CharacterWalk::CalculateDamageMitigation(damage, (1 - ignoreDef) * defense);
}

} // namespace critters

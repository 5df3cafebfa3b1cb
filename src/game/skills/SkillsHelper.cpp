/*
 * Decides which skills a species can get and how much each one counts in a draw. Range, role and
 * traits are bit masks, and one shared bit is enough for a match. SkillDraw uses the tests to
 * filter skills and the weight to choose among them.
 */
#include "game/skills/SkillsHelper.h"

#include "game/critters/CharacterInformation.h"
#include "game/data/Economy.h"
#include "game/skills/CharacterSkillInformation.h"

namespace critters {

namespace {

bool CanObtainSkillOfRange(CharacterRange skill, CharacterRange species) {
	return (skill & species) != CharacterRange::None;
}

bool CanObtainSkillOfRole(CharacterRole skill, CharacterRole species) {
	return (skill & species) != CharacterRole::None;
}

bool CanObtainSkillOfTrait(Traits skill, Traits species) {
	// Neutral is the empty mask. A neutral skill suits every species, but a neutral species can
	// get only neutral skills.
	return skill == Traits::Neutral || (skill & species) != Traits::Neutral;
}

} // namespace

bool CanObtainSkill(const CharacterSkillInformation& skill, const CharacterInformation& species) {
	return skill.canBeLearned && species.rarity >= skill.rarity &&
		CanObtainSkillOfRange(skill.rangeAvailability, species.range) &&
		CanObtainSkillOfRole(skill.roleAvailability, species.role) &&
		CanObtainSkillOfTrait(skill.traits, species.traits);
}

bool CanObtainSkillOfRangeAndTrait(const CharacterSkillInformation& skill, CharacterRange range, Traits traits) {
	return !skill.isPassive() && skill.canBeLearned && CanObtainSkillOfRange(skill.rangeAvailability, range) &&
		CanObtainSkillOfTrait(skill.traits, traits);
}

std::int32_t GetSkillGenerationWeight(const Economy& economy, const CharacterInformation& species,
	const CharacterSkillInformation& skill, bool ignoreRole) {
	// Also keeps steps from going negative, so the divisor below is at least 1.
	if (species.rarity < skill.rarity) return 1;
	const std::int32_t steps = static_cast<std::int32_t>(species.rarity) - static_cast<std::int32_t>(skill.rarity);
	// With a rarity weight of 100, equal rarity gives 100 / 1 + 1 = 101 and two steps lower gives
	// 100 / 3 + 1 = 34.
	const std::int32_t weight = economy.SkillRarityWeight() / (steps + 1) + 1;
	const bool sharesRole = !ignoreRole && CanObtainSkillOfRole(skill.roleAvailability, species.role);
	return sharesRole ? weight + economy.SkillRoleWeight() : weight;
}

} // namespace critters

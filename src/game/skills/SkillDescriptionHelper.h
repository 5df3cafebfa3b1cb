#pragma once

#include "game/critters/CharacterStat.h"

#include <cstdint>
#include <string>

namespace critters {

class ICharacterStatsProvider;
struct CharacterSkillInformation;

// The kind of number that a placeholder in a skill's description refers to.
enum class SkillDescriptionGetFrom { RawValue, AoeValue, StatValue, StatusValue, AditionalStatValue };

// The name in tags and links: "raw", "aoe", "stat", "status" or "extraStat".
std::string GetName(SkillDescriptionGetFrom getFrom);

// Computes the numbers in skill descriptions and formats them as rich text. SkillDescriptionTagReader inserts them into
// a description; tooltips that explain a single number use this class directly. isAdditionalTempStat refers to the stat
// that the skill's second temporary stat scales with.
class SkillDescriptionHelper {
public:
	// The battle stat, or 1 if there is no provider or stat.
	static float GetSkillAttributeValue(CharacterStat stat, const ICharacterStatsProvider* dataUsed);
	// The number for this caster with link and style, for example "300".
	static std::string GetSkillValue(const CharacterSkillInformation& skill, std::uint8_t rank,
		SkillDescriptionGetFrom getFrom, const ICharacterStatsProvider* caster, bool isAdditionalTempStat);
	// The formula behind that number, which does not depend on the caster, for example "120% Attack".
	static std::string GetSkillDescription(const CharacterSkillInformation& skill, std::uint8_t rank,
		SkillDescriptionGetFrom getFrom, bool isAdditionalTempStat, bool showAttributeName = true);
};

} // namespace critters

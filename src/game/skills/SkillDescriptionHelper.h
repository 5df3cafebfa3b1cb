#pragma once

#include "game/critters/CharacterStat.h"

#include <cstdint>
#include <string>

class ICharacterStatsProvider;
struct CharacterSkillInformation;

// The kind of number that a tag in a skill's description asks for.
enum class SkillDescriptionGetFrom { RawValue, AoeValue, StatValue, StatusValue, AditionalStatValue };

// Its name in tags and links: "raw", "aoe", "stat", "status" or "extraStat".
std::string GetName(SkillDescriptionGetFrom getFrom);

// Computes the numbers in a skill's description, as rich text in the player's language. SkillDescriptionTagReader puts
// them into whole descriptions; a tooltip that explains one number asks here. isAdditionalTempStat chooses the stat
// that the skill's second status scales with.
class SkillDescriptionHelper {
public:
	// The provider's battle stat; 1 without a provider or a stat.
	static float GetSkillAttributeValue(CharacterStat stat, const ICharacterStatsProvider* dataUsed);
	// The number for this caster, with its link and style: "300".
	static std::string GetSkillValue(const CharacterSkillInformation& skill, std::uint8_t rank,
		SkillDescriptionGetFrom getFrom, const ICharacterStatsProvider* caster, bool isAdditionalTempStat);
	// The rule behind that number, which is the same for every caster: "120% Attack".
	static std::string GetSkillDescription(const CharacterSkillInformation& skill, std::uint8_t rank,
		SkillDescriptionGetFrom getFrom, bool isAdditionalTempStat, bool showAttributeName = true);
};

#pragma once

#include <cstdint>
#include <memory>
#include <string>

class ICharacterStatsProvider;
class NewSkillHandler;
struct CharacterSkillInformation;

// Fills the tags of a skill's description with its numbers: <sv:raw> gives the value for this caster, <sd:raw> the rule
// behind it, such as "120% Attack". In place of raw stand aoe, stat, status and extraStat. The numbers are marked up
// for the label: links open an explanation, styles colour them by trait or stat.
class SkillDescriptionTagReader {
public:
	using Caster = std::shared_ptr<const ICharacterStatsProvider>;

	SkillDescriptionTagReader() = default;
	// Of a live skill, always at its present rank.
	SkillDescriptionTagReader(std::shared_ptr<const NewSkillHandler> skill, Caster caster);
	SkillDescriptionTagReader(
		std::shared_ptr<const CharacterSkillInformation> information, std::uint8_t rank, Caster caster);

	// Goes on with another skill.
	void Update(std::shared_ptr<const NewSkillHandler> skill, Caster caster);
	void Update(std::shared_ptr<const CharacterSkillInformation> information, std::uint8_t rank, Caster caster);

	// Without a skill or a caster the text stays as it is.
	std::string ProcessTags(const std::string& description) const;

private:
	std::shared_ptr<const NewSkillHandler> skill;
	std::shared_ptr<const CharacterSkillInformation> information;
	std::uint8_t rank = 0;
	Caster caster;
};

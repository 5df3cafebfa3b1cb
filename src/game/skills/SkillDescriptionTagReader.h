#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace critters {

class ICharacterStatsProvider;
class NewSkillHandler;
struct CharacterSkillInformation;

// Replaces the tags in a skill's description by numbers: <sv:raw> by the value for this caster, <sd:raw> by its
// formula, for example "120% Attack". Other names than raw are aoe, stat, status and extraStat. The result is rich
// text: links open an explanation, and styles set the colour of a trait or stat.
class SkillDescriptionTagReader {
public:
	using Caster = std::shared_ptr<const ICharacterStatsProvider>;

	SkillDescriptionTagReader() = default;
	// For a live skill. Always uses its present rank.
	SkillDescriptionTagReader(std::shared_ptr<const NewSkillHandler> skill, Caster caster);
	SkillDescriptionTagReader(
		std::shared_ptr<const CharacterSkillInformation> information, std::uint8_t rank, Caster caster);

	// Changes the skill and the caster.
	void Update(std::shared_ptr<const NewSkillHandler> skill, Caster caster);
	void Update(std::shared_ptr<const CharacterSkillInformation> information, std::uint8_t rank, Caster caster);

	// Returns the text unchanged if there is no skill or caster.
	std::string ProcessTags(const std::string& description) const;

private:
	std::shared_ptr<const NewSkillHandler> skill;
	std::shared_ptr<const CharacterSkillInformation> information;
	std::uint8_t rank = 0;
	Caster caster;
};

} // namespace critters

#pragma once

#include "base/text/Format.h"
#include "game/critters/CharacterStat.h"
#include "game/skills/SkillAttributes.h"

#include <functional>
#include <memory>
#include <string>

class NewSkillHandler;

// Fills the tags of a skill's description with its numbers: <sv:raw> gives the value for this caster, <sd:raw> the rule
// behind it, such as "120% Attack". In place of raw stand aoe, stat, status and extraStat. The numbers are marked up
// for the label: links open an explanation, styles colour them by trait or stat.
class SkillDescriptionTagReader {
public:
	// Gives the text of a key in the player's language.
	using Localize = std::function<std::string(const std::string& key, std::initializer_list<FormatValue> tokens)>;

	// Of a live skill, always at its present rank.
	SkillDescriptionTagReader(std::shared_ptr<const NewSkillHandler> skill,
		std::shared_ptr<const ICharacterStatsProvider> caster, Localize localize);
	SkillDescriptionTagReader(std::shared_ptr<const CharacterSkillInformation> information, std::uint8_t rank,
		std::shared_ptr<const ICharacterStatsProvider> caster, Localize localize);

	// Without a skill or a caster the text stays as it is.
	std::string ProcessTags(const std::string& description) const;

private:
	struct Tag;
	static const Tag Tags[];

	std::uint8_t Rank() const;
	// What the data say for this rank. A status without a percentage counts in hundredths of the stat it follows.
	float ValueByData(const Tag& tag) const;
	std::string GetSkillValue(const Tag& tag) const;
	std::string GetSkillDescription(const Tag& tag, bool showAttributeName) const;
	std::string AddTraitStyle(const std::string& text, const Tag& tag) const;
	std::string AddStatStyle(const std::string& text, const Tag& tag) const;
	CharacterStat ShownStat(const Tag& tag) const;

	std::shared_ptr<const NewSkillHandler> skill;
	std::shared_ptr<const CharacterSkillInformation> information;
	std::uint8_t rank = 0;
	std::shared_ptr<const ICharacterStatsProvider> caster;
	Localize localize;
};

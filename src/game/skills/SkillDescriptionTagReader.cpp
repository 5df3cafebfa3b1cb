/*
 * Turns the tags in a skill description into numbers and formulas. ProcessTags works on a copy in
 * two passes, first "sv" for values and then "sd" for formulas, and SkillDescriptionHelper
 * supplies the text for both. The rank comes from a live skill if there is one, otherwise from the
 * number stored with the bare information.
 */
#include "game/skills/SkillDescriptionTagReader.h"

#include "game/skills/NewSkillHandler.h"
#include "game/skills/SkillDescriptionHelper.h"
#include "velmora/base/text/Sentences.h"
#include "velmora/base/text/Text.h"

namespace critters {

namespace {

using enum SkillDescriptionGetFrom;

// Localized texts may be converted to lower case, so the last name has two spellings.
constexpr std::pair<const char*, SkillDescriptionGetFrom> Tags[] = {{"raw", RawValue}, {"aoe", AoeValue},
	{"stat", StatValue}, {"status", StatusValue}, {"extraStat", AditionalStatValue}, {"extrastat", AditionalStatValue}};

// Computes only the numbers of tags that occur, since the skill may lack data for the others.
template<class TextOf>
void ReplaceTags(std::string& text, const std::string& prefix, TextOf textOf) {
	for (const auto& [name, getFrom] : Tags) {
		const std::string tag = "<" + prefix + ":" + name + ">";
		if (text.contains(tag)) text = Replace(text, tag, textOf(getFrom, getFrom == AditionalStatValue));
	}
}

} // namespace

SkillDescriptionTagReader::SkillDescriptionTagReader(std::shared_ptr<const NewSkillHandler> skill, Caster caster)
	: skill(std::move(skill)), caster(std::move(caster)) {
	// The parameter hides the member and has already been moved from, so the test must go through
	// this->. A null skill leaves information null, which makes ProcessTags return its input.
	if (this->skill) information = this->skill->sharedInformation();
}

SkillDescriptionTagReader::SkillDescriptionTagReader(
	std::shared_ptr<const CharacterSkillInformation> information, std::uint8_t rank, Caster caster)
	: information(std::move(information)), rank(rank), caster(std::move(caster)) {}

void SkillDescriptionTagReader::Update(std::shared_ptr<const NewSkillHandler> skill, Caster caster) {
	*this = {std::move(skill), std::move(caster)};
}

// Assigning a whole new reader also drops a skill from an earlier Update. If it stayed,
// ProcessTags would take the rank from that skill instead of from this call.
void SkillDescriptionTagReader::Update(
	std::shared_ptr<const CharacterSkillInformation> information, std::uint8_t rank, Caster caster) {
	*this = {std::move(information), rank, std::move(caster)};
}

std::string SkillDescriptionTagReader::ProcessTags(const std::string& description) const {
	if (!information || !caster || description.empty()) return description;
	const std::uint8_t presentRank = skill ? skill->skillRank() : rank;
	std::string text = description;
	ReplaceTags(text, "sv", [&](SkillDescriptionGetFrom getFrom, bool isAdditional) {
		return SkillDescriptionHelper::GetSkillValue(*information, presentRank, getFrom, caster.get(), isAdditional);
	});
	ReplaceTags(text, "sd", [&](SkillDescriptionGetFrom getFrom, bool isAdditional) {
		return SkillDescriptionHelper::GetSkillDescription(*information, presentRank, getFrom, isAdditional);
	});
	// Comes after both passes so that a sentence that begins with inserted text is covered too.
	return CapitalizeSentences(text);
}

} // namespace critters

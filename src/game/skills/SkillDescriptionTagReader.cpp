#include "game/skills/SkillDescriptionTagReader.h"

#include "base/text/Numbers.h"
#include "base/text/Sentences.h"
#include "base/text/Text.h"
#include "game/critters/ICharacterStatsProvider.h"
#include "game/skills/NewSkillHandler.h"
#include "game/tables/SafeValue.h"

#include <algorithm>

namespace {

// The kind of number that a tag asks for.
enum class SkillDescriptionGetFrom { RawValue, AoeValue, StatValue, StatusValue, AditionalStatValue };
using enum SkillDescriptionGetFrom;

// Several traits are one style: "Fire, Water".
std::string StyleOf(Traits traits) {
	const std::string_view name = EnumInfoOf<Traits>().FindName(static_cast<std::int64_t>(traits));
	if (!name.empty()) return std::string(name);
	std::vector<std::string> names;
	for (const Traits trait : SingleTraits(traits)) names.push_back(NameOf(trait));
	return Join(names, ", ");
}

std::string LinkTo(const std::string& target, const std::string& text) {
	return "<link=" + target + ">" + text + "</link>";
}

std::string ShownNumber(float value) {
	return value >= 1 ? ToText(RoundHalfToEven<std::int64_t>(value), {}, Culture::Player)
					  : ToText(value, {}, Culture::Player);
}

} // namespace

struct SkillDescriptionTagReader::Tag {
	const char* name;
	SkillDescriptionGetFrom getFrom;
	SkillEffectPart part;

	bool IsStat() const { return part != SkillEffectPart::Hit; }
	std::string Link() const { return std::string("sd:") + name; }
};

// Marked-up texts are put into lower case, so the last name has two spellings.
const SkillDescriptionTagReader::Tag SkillDescriptionTagReader::Tags[] = {
	{"raw", RawValue, SkillEffectPart::Hit},
	{"aoe", AoeValue, SkillEffectPart::Hit},
	{"stat", StatValue, SkillEffectPart::TemporaryStat},
	{"status", StatusValue, SkillEffectPart::Hit},
	{"extraStat", AditionalStatValue, SkillEffectPart::AdditionalTemporaryStat},
	{"extrastat", AditionalStatValue, SkillEffectPart::AdditionalTemporaryStat},
};

SkillDescriptionTagReader::SkillDescriptionTagReader(std::shared_ptr<const NewSkillHandler> skill,
	std::shared_ptr<const ICharacterStatsProvider> caster, Localize localize)
	: skill(std::move(skill)), caster(std::move(caster)), localize(std::move(localize)) {
	if (this->skill) information = this->skill->sharedInformation();
}

SkillDescriptionTagReader::SkillDescriptionTagReader(std::shared_ptr<const CharacterSkillInformation> information,
	std::uint8_t rank, std::shared_ptr<const ICharacterStatsProvider> caster, Localize localize)
	: information(std::move(information)), rank(rank), caster(std::move(caster)), localize(std::move(localize)) {}

std::uint8_t SkillDescriptionTagReader::Rank() const { return skill ? skill->skillRank() : rank; }

std::string SkillDescriptionTagReader::ProcessTags(const std::string& description) const {
	if (!information || !caster || description.empty()) return description;
	std::string text = description;
	for (const Tag& tag : Tags) {
		const std::string value = std::string("<sv:") + tag.name + ">";
		if (text.contains(value)) text = Replace(text, value, GetSkillValue(tag));
	}
	for (const Tag& tag : Tags) {
		const std::string rule = std::string("<sd:") + tag.name + ">";
		if (text.contains(rule)) text = Replace(text, rule, GetSkillDescription(tag, true));
	}
	return CapitalizeSentences(text);
}

CharacterStat SkillDescriptionTagReader::ShownStat(const Tag& tag) const {
	return tag.getFrom == AditionalStatValue ? information->additionalTemporaryStat : information->temporaryStat;
}

float SkillDescriptionTagReader::ValueByData(const Tag& tag) const {
	const CharacterSkillInformation& data = *information;
	switch (tag.getFrom) {
	case RawValue: return GetSafeValue(data.baseValuePerRank, Rank());
	case AoeValue: return GetSafeValue(data.aoeValuePerRank, Rank());
	case StatusValue: return 0;
	default: break;
	}
	const float value = GetSafeValue(
		tag.getFrom == StatValue ? data.temporaryStatValuePerRank : data.additionalTemporaryStatValuePerRank, Rank());
	const bool isShare = !IsPercentage(ShownStat(tag)) && ScalingStatOf(data, tag.part) != CharacterStat::None;
	return isShare ? value * 100 : value;
}

std::string SkillDescriptionTagReader::GetSkillValue(const Tag& tag) const {
	float factor = 1;
	if (ScalingStatOf(*information, tag.part) != CharacterStat::None) {
		const ICharacterStatsProvider* target = tag.IsStat() ? caster.get() : nullptr;
		factor = SkillAttributeUsed(*information, caster.get(), target, tag.part) / 100;
	}
	float value = factor * ValueByData(tag);
	if (tag.IsStat() && value > 0 && IsIntegerOnly(ShownStat(tag))) {
		value = std::max(1.0f, static_cast<float>(RoundHalfToEven<std::int64_t>(value)));
	}
	// Nobody knows the target yet, so the rule stands for the number.
	const std::string text = information->getStatsFrom == StatsOrigin::Target ? GetSkillDescription(tag, false)
																			  : ShownNumber(value);
	if (tag.getFrom == StatusValue) return text;
	return tag.IsStat() ? AddStatStyle(text, tag) : AddTraitStyle(text, tag);
}

std::string SkillDescriptionTagReader::GetSkillDescription(const Tag& tag, bool showAttributeName) const {
	const float value = ValueByData(tag);
	const CharacterStat stat = ScalingStatOf(*information, tag.part);
	if (stat == CharacterStat::None) return ToText(value, value >= 10 ? "F0" : "", Culture::Player);
	std::string text = ToText(value / 100, "P0", Culture::Player) + " ";
	if (showAttributeName) text += localize(ToLocalizationNameKey(stat), {});
	if (information->getStatsFrom == StatsOrigin::Target) text += " (" + localize("target_label", {}) + ")";
	return text;
}

std::string SkillDescriptionTagReader::AddTraitStyle(const std::string& text, const Tag& tag) const {
	const std::string style = information->isHeal() ? "heal" : StyleOf(information->traits);
	return LinkTo(tag.Link(), "<style=" + style + ">" + text + "</style>");
}

std::string SkillDescriptionTagReader::AddStatStyle(const std::string& text, const Tag& tag) const {
	const CharacterStat stat = ShownStat(tag);
	std::string value = IsPercentage(stat) ? text + "%" : text;
	if (stat == CharacterStat::Invulnerability) value += "s";
	const bool hasNumber = !IsBoolean(stat) || stat == CharacterStat::Invulnerability;

	std::string lead;
	if (tag.getFrom == AditionalStatValue) {
		lead = localize("and_label", {});
	} else {
		const float chance = GetSafeValue(information->statusProcChancePerRank, Rank());
		const bool isCertain = chance == 0 || chance >= 1;
		lead = isCertain ? localize("apply_label", {}) : localize("chance_to_apply_key", {chance * 100});
	}
	const std::string name = LinkTo(NameOf(stat) + "_description", localize(ToLocalizationNameKey(stat), {}));
	return ToLower(lead + " <style=" + NameOf(stat) + ">" + (hasNumber ? LinkTo(tag.Link(), value) : "") + " " + name +
		"</style>");
}

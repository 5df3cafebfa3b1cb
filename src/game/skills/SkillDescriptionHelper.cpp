/*
 * Builds the styled numbers in a skill's description, either computed for a caster or written as a
 * formula. A request is packed into a SkillNumber, for which ValueByData finds the stored value.
 * ValueFor multiplies that value by the caster's stat, while GetSkillDescription prints it as a
 * percentage of the stat; GetSkillValue chooses between them and adds links and styles. Scaled
 * values are in hundredths of the stat, so both consumers divide by 100 and have to change
 * together with ValueByData.
 */
#include "game/skills/SkillDescriptionHelper.h"

#include "game/critters/ICharacterStatsProvider.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/SkillAttributes.h"
#include "game/tables/SafeValue.h"
#include "game/wallet/AmountText.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"
#include "velmora/platform/localization/Localizer.h"

#include <algorithm>

namespace critters {

namespace {

using enum SkillDescriptionGetFrom;

// Identifies one number of a skill at one rank.
struct SkillNumber {
	// Only a reference, so a SkillNumber must not outlive its skill. It is made as a local value
	// within one call.
	const CharacterSkillInformation& skill;
	std::uint8_t rank;
	SkillDescriptionGetFrom getFrom;
	bool isAdditionalTempStat;

	bool isStat() const { return getFrom == StatValue || getFrom == AditionalStatValue; }
	SkillEffectPart part() const {
		// For numbers that are no temporary stat, isAdditionalTempStat has no effect and the
		// skill's statsMask is used.
		if (!isStat()) return SkillEffectPart::Hit;
		return isAdditionalTempStat ? SkillEffectPart::AdditionalTemporaryStat : SkillEffectPart::TemporaryStat;
	}
	CharacterStat scalingStat() const { return ScalingStatOf(skill, part()); }
	// Useful only if isStat() is true. It goes by getFrom, while scalingStat() goes by
	// isAdditionalTempStat, so the two have to be passed in agreement: AditionalStatValue together
	// with true.
	CharacterStat shownStat() const {
		return getFrom == StatValue ? skill.temporaryStat : skill.additionalTemporaryStat;
	}
	std::string link() const { return "sd:" + GetName(getFrom); }
};

// The value in the data for this rank. For a stat that is not a percentage, it is given in hundredths of the stat it
// scales with.
float ValueByData(const SkillNumber& number) {
	const CharacterSkillInformation& skill = number.skill;
	if (number.getFrom == RawValue) return GetSafeValue(skill.baseValuePerRank, number.rank);
	if (number.getFrom == AoeValue) return GetSafeValue(skill.aoeValuePerRank, number.rank);
	// StatusValue has no list here and gives 0.
	if (!number.isStat()) return 0;
	const float value = GetSafeValue(
		number.getFrom == StatValue ? skill.temporaryStatValuePerRank : skill.additionalTemporaryStatValuePerRank,
		number.rank);
	// A stored share of 1.2 becomes 120, the same unit as the base values of a hit. Percentages
	// and values without a scaling stat are taken as they are.
	const bool isShare = !IsPercentage(number.shownStat()) && number.scalingStat() != CharacterStat::None;
	return isShare ? value * 100 : value;
}

float ValueFor(const SkillNumber& number, const ICharacterStatsProvider* caster) {
	float factor = 1;
	if (number.scalingStat() != CharacterStat::None) {
		// A base value of 150 and a stat of 80 give 0.8 * 150 = 120. For a temporary stat the
		// caster is passed on both sides, so its stat is used whatever origin the skill names.
		// Without a caster the stat counts as 1, which leaves a hundredth of the value.
		factor = SkillAttributeUsed(number.skill, caster, number.isStat() ? caster : nullptr, number.part()) / 100;
	}
	const float value = factor * ValueByData(number);
	// Stats that take whole numbers only are rounded half to even, but a positive value never
	// drops below 1: 0.3 becomes 1 and 2.5 becomes 2. Zero and negative values pass unrounded.
	if (!number.isStat() || value <= 0 || !IsIntegerOnly(number.shownStat())) return value;
	return std::max(1.0f, static_cast<float>(RoundHalfToEven<std::int64_t>(value)));
}

std::string ShownNumber(float value) {
	// Values from 1 up are rounded to whole numbers, so 1.5 is shown as 2. Smaller ones keep their
	// decimals, since 0.25 would otherwise be shown as 0.
	return value >= 1 ? ToGroupedString(RoundHalfToEven<std::int64_t>(value)) : ToText(value, {}, Culture::Player);
}

// Several traits are combined into one style name, for example "Fire, Water".
std::string StyleOf(Traits traits) {
	// A combination that has a name of its own is used under that name; only one without a name is
	// split into single traits.
	const std::string_view name = EnumInfoOf<Traits>().FindName(static_cast<std::int64_t>(traits));
	if (!name.empty()) return std::string(name);
	std::vector<std::string> names;
	for (const Traits trait : SingleTraits(traits)) names.push_back(NameOf(trait));
	return Join(names, ", ");
}

std::string LinkTo(const std::string& target, const std::string& text) {
	return "<link=" + target + ">" + text + "</link>";
}

std::string AddTraitStyle(const std::string& text, const SkillNumber& number) {
	// Healing takes precedence over traits, so a heal with the trait Water is still styled as a
	// heal.
	const std::string style = number.skill.isHeal() ? "heal" : StyleOf(number.skill.traits);
	return LinkTo(number.link(), "<style=" + style + ">" + text + "</style>");
}

// The words before a temporary stat: "and", "applies" or "has a 50% chance to apply".
std::string LeadOf(const SkillNumber& number) {
	// The additional stat continues the sentence of the first one, so it gets no chance of its
	// own.
	if (number.getFrom == AditionalStatValue) return Localizer::Localize("and_label").text();
	const float chance = GetSafeValue(number.skill.statusProcChancePerRank, number.rank);
	// A chance of 0 is worded like a certain one, the same as 1 or more. Values in between are
	// shown in percent, 0.25 as 25.
	if (chance == 0 || chance >= 1) return Localizer::Localize("apply_label").text();
	return Localizer::Localize("chance_to_apply_key", chance * 100).text();
}

// Portuguese has a word between an amount and its stat ("120 de escudo"), but none before things that are counted.
bool IsCounted(CharacterStat stat) {
	return stat == CharacterStat::Thorns || stat == CharacterStat::Multicast || stat == CharacterStat::Cleanse;
}

std::string AddStatStyle(const std::string& text, const SkillNumber& number) {
	const CharacterStat stat = number.shownStat();
	std::string value = IsPercentage(stat) ? text + "%" : text;
	if (stat == CharacterStat::Invulnerability) value += "s";
	// A stat that is merely on or off shows just its name. Invulnerability is the exception,
	// because its value is shown with the "s" added above.
	const bool hasNumber = !IsBoolean(stat) || stat == CharacterStat::Invulnerability;
	// The name and the amount are separate links: the name leads to the stat's description, the
	// amount to the target from link(), such as "sd:stat".
	const std::string name = LinkTo(
		NameOf(stat) + "_description", Localizer::Localize(ToLocalizationNameKey(stat)).text());
	const std::string amount = LinkTo(number.link(), value);
	std::string effect = name;
	if (hasNumber && IsCounted(stat))
		effect = amount + " " + name;
	else if (hasNumber)
		effect = Localizer::Localize("amount_of_stat_label", amount, name).text();
	// Lower case is applied to the finished text including its tags, so link targets and style
	// names are changed as well.
	return ToLower(Format("{0} <style={1}>{2}</style>", LeadOf(number), NameOf(stat), effect));
}

} // namespace

// The names become part of the link targets, so renaming one also changes the links in the texts.
// RawValue has no case of its own and falls under the default.
std::string GetName(SkillDescriptionGetFrom getFrom) {
	switch (getFrom) {
	case AoeValue: return "aoe";
	case StatValue: return "stat";
	case StatusValue: return "status";
	case AditionalStatValue: return "extraStat";
	default: return "raw";
	}
}

float SkillDescriptionHelper::GetSkillAttributeValue(CharacterStat stat, const ICharacterStatsProvider* dataUsed) {
	return dataUsed && stat != CharacterStat::None ? dataUsed->GetBattleStat(stat) : 1;
}

std::string SkillDescriptionHelper::GetSkillValue(const CharacterSkillInformation& skill, std::uint8_t rank,
	SkillDescriptionGetFrom getFrom, const ICharacterStatsProvider* caster, bool isAdditionalTempStat) {
	const SkillNumber number{skill, rank, getFrom, isAdditionalTempStat};
	// The target is not known in advance, so the text shows the formula instead of a number.
	const std::string text = skill.getStatsFrom == StatsOrigin::Target
		? GetSkillDescription(skill, rank, getFrom, isAdditionalTempStat, false)
		: ShownNumber(ValueFor(number, caster));
	// A status value is returned as bare text, without a link or style.
	if (getFrom == StatusValue) return text;
	return number.isStat() ? AddStatStyle(text, number) : AddTraitStyle(text, number);
}

std::string SkillDescriptionHelper::GetSkillDescription(const CharacterSkillInformation& skill, std::uint8_t rank,
	SkillDescriptionGetFrom getFrom, bool isAdditionalTempStat, bool showAttributeName) {
	const SkillNumber number{skill, rank, getFrom, isAdditionalTempStat};
	const float value = ValueByData(number);
	const CharacterStat stat = number.scalingStat();
	// Without a scaling stat the value is an absolute amount and gets no percent sign. From 10 up
	// it is shown without decimals, so 12.4 appears as 12, while 2.5 keeps its fraction.
	if (stat == CharacterStat::None) return ToText(value, value >= 10 ? "N0" : "", Culture::Player);
	// P0 multiplies by 100 again, so a value of 150 is divided to 1.5 and printed as 150 percent.
	std::string text = ToText(value / 100, "P0", Culture::Player) + " ";
	// GetSkillValue switches the name off, so its text has just the percentage and the note about
	// the target.
	if (showAttributeName) text += Localizer::Localize(ToLocalizationNameKey(stat)).text();
	if (skill.getStatsFrom == StatsOrigin::Target) text += " (" + Localizer::Localize("target_label").text() + ")";
	return text;
}

} // namespace critters

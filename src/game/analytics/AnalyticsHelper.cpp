/*
 * Flattens a party member into lists of values without keys, so a reader can tell a value only by
 * its position. The three public methods look up the member by its slot and join the values with
 * AsArrayItems; gaps are filled to keep the later positions fixed. The slot must hold a critter,
 * since the result is used without a null test.
 */
#include "game/analytics/AnalyticsHelper.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/roster/IRosterReader.h"
#include "game/skills/NewSkillHandler.h"
#include "velmora/base/collections/Lists.h"

namespace critters {

namespace {

constexpr const char* Missing = "null";
constexpr std::size_t SkillCount = 5;

} // namespace

std::string AnalyticsHelper::GetCritterAnalyticsStats(std::int32_t partySlot) const {
	using enum CharacterStat;
	const auto critter = roster.GetPartyMember(partySlot);
	std::vector<std::string> values{
		ToText(critter->powerScore().value()), ToText(critter->rank()), ToText(critter->level())};
	// The order of this list is the order of the output, after power, rank and level.
	for (const auto stat : {HP, Attack, Defense, Speed, Accuracy, Resistance, CriticalChance, CriticalDamage}) {
		values.push_back(ToText(critter->GetCharacterOriginalStat(stat)));
	}
	return AsArrayItems(values);
}

std::string AnalyticsHelper::GetCritterAnalyticsSkills(std::int32_t partySlot) const {
	const auto& skills = roster.GetPartyMember(partySlot)->skills();
	std::vector<std::string> values;
	// Runs to SkillCount rather than to the number of skills, so the result has ten values. A
	// critter with three skills ends in four "null" values.
	for (std::size_t i = 0; i < SkillCount; ++i) {
		const auto skill = i < skills.size() ? skills[i] : nullptr;
		values.push_back(skill ? skill->skillId() : Missing);
		values.push_back(skill ? ToText(skill->skillRank()) : Missing);
	}
	return AsArrayItems(values);
}

std::string AnalyticsHelper::GetCritterItems(std::int32_t partySlot) {
	auto output = valuesBuffer.begin();
	// The end is reached after six items of 15 values, which is 90 strings.
	for (const auto& [slot, holder] : roster.GetPartyMember(partySlot)->equipment()) {
		// A damaged save may contain more slots than exist.
		if (!holder || output == valuesBuffer.end()) continue;
		output = std::ranges::move(Describe(holder->equipmentInstance().get()), output).out;
	}
	return AsArrayItems(valuesBuffer);
}

AnalyticsHelper::ItemValues AnalyticsHelper::Describe(const ICharacterEquipmentInstance* item) const {
	using enum CharacterItemEffect;
	ItemValues values;
	values.fill(Missing);
	if (!item) return values;
	auto output = std::ranges::move(
		std::array{NameOf(item->set()), ToText(item->level()), ToText(item->rank()), NameOf(item->rarity())},
		values.begin())
					  .out;
	// Four values above and eleven effects here fill the 15 of ValuesPerItem exactly. Another
	// effect needs a larger ValuesPerItem, or the output runs past the end of the array.
	for (const auto effect : {FlatAttack, AttackPercentage, FlatDefense, DefensePercentage, FlatHealth,
			 HealthPercentage, FlatCriticalChance, FlatCriticalDamage, FlatResistance, FlatAccuracy, FlatSpeed}) {
		*output++ = ToText(equipmentBalance.GetItemEffectValue(effect, *item));
	}
	return values;
}

} // namespace critters

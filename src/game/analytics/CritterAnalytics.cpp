/*
 * Writes the stats, skills and gear of a critter as JSON objects, with ranks and levels counted
 * from 1. The tables pair each enum value with its key, and the methods walk through these tables,
 * so a table decides what is included. Gear and Equipment share ToJsonObject and describe an item
 * in the same form.
 */
#include "game/analytics/CritterAnalytics.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/skills/NewSkillHandler.h"
#include "velmora/base/json/Json.h"
#include "velmora/base/text/Format.h"
#include "velmora/base/text/Numbers.h"

#include <algorithm>

namespace critters {

namespace {

constexpr std::pair<CharacterStat, const char*> StatKeys[] = {{CharacterStat::HP, "hp"},
	{CharacterStat::Attack, "attack"}, {CharacterStat::Defense, "defense"}, {CharacterStat::Speed, "speed"},
	{CharacterStat::Accuracy, "accuracy"}, {CharacterStat::Resistance, "resistance"},
	{CharacterStat::CriticalChance, "criticalChance"}, {CharacterStat::CriticalDamage, "criticalDamage"},
	{CharacterStat::LifeSteal, "lifeSteal"}};

// These keys are part of the data sent, so changing one changes the format of the events.
constexpr std::pair<CharacterItemEffect, const char*> EffectKeys[] = {{CharacterItemEffect::FlatAttack, "flatAttack"},
	{CharacterItemEffect::AttackPercentage, "attackPercentage"}, {CharacterItemEffect::FlatDefense, "flatDefense"},
	{CharacterItemEffect::DefensePercentage, "defensePercentage"}, {CharacterItemEffect::FlatHealth, "flatHealth"},
	{CharacterItemEffect::FlatCriticalChance, "flatCriticalChance"},
	{CharacterItemEffect::FlatCriticalDamage, "flatCriticalDamage"},
	{CharacterItemEffect::FlatResistance, "flatResistance"}, {CharacterItemEffect::FlatAccuracy, "flatAccuracy"},
	{CharacterItemEffect::FlatSpeed, "flatSpeed"}};

constexpr std::pair<EquipmentType, const char*> SlotKeys[] = {{EquipmentType::Weapon, "weapon"},
	{EquipmentType::HeadWear, "headWear"}, {EquipmentType::Accessory, "accessory"}, {EquipmentType::Collar, "collar"},
	{EquipmentType::Armor, "armor"}, {EquipmentType::Boot, "boots"}};

constexpr std::size_t MaxSkills = 5;

// Adds up what the main and the secondary effects give to the same key. A main flatAttack of 40
// with an unlocked secondary one of 5 and a locked one of 7 gives 45.
JsonValue ToJsonObject(const ICharacterEquipmentInstance& item, const EquipmentBalanceManager& balance) {
	JsonValue json = JsonValue::Object();
	json["setName"] = NameOf(item.set());
	json["equipmentType"] = NameOf(item.equipmentType());
	json["rank"] = item.rank() + 1;
	json["level"] = item.level() + 1;
	json["rarity"] = NameOf(item.rarity());
	for (const auto& [effect, key] : EffectKeys) {
		std::int32_t sum = item.mainEffect() == effect ? balance.GetMainStatValue(item) : 0;
		for (const auto* secondary : item.secondaryEffects()) {
			// Empty entries and effects that are still locked do not count.
			if (secondary && secondary->unlocked() && secondary->effect() == effect) {
				sum += balance.GetSecondaryStatValue(*secondary, item.rank());
			}
		}
		// Effects that add up to 0 are left out to leave only those the item has.
		if (sum != 0) json[key] = sum;
	}
	return json;
}

} // namespace

std::string CritterAnalytics::Stats(const NewCharacterHandler& character) {
	JsonValue json = JsonValue::Object();
	// The fraction of the power is cut off, not rounded: 99.9 becomes 99.
	json["powerScore"] = CutToWhole(character.powerScore().value());
	json["rank"] = character.rank() + 1;
	json["level"] = character.level() + 1;
	for (const auto& [stat, key] : StatKeys) json[key] = character.GetCharacterOriginalStat(stat);
	return json.Write();
}

std::string CritterAnalytics::Skills(const NewCharacterHandler& character) {
	JsonValue json = JsonValue::Object();
	for (std::size_t i = 0; i < std::min(character.skills().size(), MaxSkills); ++i) {
		const auto& skill = character.skills()[i];
		if (!skill) continue;
		// Level 0 stands for a skill that is not purchased, which sets it apart from a purchased
		// one of rank 0, told as level 1.
		const int level = skill->isPurchased() ? skill->skillRank() + 1 : 0;
		// Numbered by position, so an empty second entry leaves a gap between skill1 and skill3. A
		// purchased skill with id "bite" and rank 2 is written as "bite|3".
		json[Format("skill{0}", i + 1)] = Format("{0}|{1}", skill->skillId(), level);
	}
	return json.Write();
}

std::string CritterAnalytics::Gear(const NewCharacterHandler& character, const EquipmentBalanceManager& balance) {
	JsonValue json = JsonValue::Object();
	// Goes through the table and not through the equipment, so an entry for a slot that is not
	// listed is ignored.
	for (const auto& [slot, key] : SlotKeys) {
		const auto holder = character.equipment().ValueOr(slot, nullptr);
		// An empty slot gets no key. A holder must have an item, because its instance is
		// dereferenced without a test.
		if (holder) json[key] = ToJsonObject(*holder->equipmentInstance(), balance);
	}
	return json.Write();
}

std::string CritterAnalytics::Equipment(
	const ICharacterEquipmentInstance& item, const EquipmentBalanceManager& balance) {
	return ToJsonObject(item, balance).Write();
}

} // namespace critters

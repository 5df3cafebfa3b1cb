/*
 * Rebuilds a critter's stat map in place and reports whether a value differs from before. The
 * first GenerateStats overload just unpacks the critter for the second, which saves the old
 * values, sets the base values and then applies equipment, skills and sets in a fixed order. Each
 * bonus is stored under the id of its source: an item's unique id, a skill id or the name of a set
 * effect. The helper keeps no state between calls; all results are in the caller's map.
 */
#include "game/critters/NewStatsHelper.h"

#include "game/critters/NewCharacterHandler.h"
#include "game/critters/StatsMultiplierHandler.h"
#include "game/equipment/EquipmentBalanceManager.h"
#include "game/equipment/EquipmentHandler.h"
#include "game/equipment/EquipmentInfoManager.h"
#include "game/logging/AppLogger.h"
#include "game/skills/NewSkillHandler.h"
#include "game/tables/SafeValue.h"
#include "velmora/base/Exception.h"
#include "velmora/base/collections/PooledCollections.h"

namespace critters {

namespace {

using enum CharacterStat;

// Links a stat to the two item effects that raise it, one by an absolute amount and one by a
// percentage.
struct ItemStat {
	CharacterStat stat;
	CharacterItemEffect flat;
	CharacterItemEffect percentage;
};
// AddEquipment applies just the stats listed here, so an item effect without a row has no
// influence on the stats.
constexpr ItemStat ItemStats[] = {
	{HP, CharacterItemEffect::FlatHealth, CharacterItemEffect::HealthPercentage},
	{Attack, CharacterItemEffect::FlatAttack, CharacterItemEffect::AttackPercentage},
	{Defense, CharacterItemEffect::FlatDefense, CharacterItemEffect::DefensePercentage},
	{CriticalChance, CharacterItemEffect::FlatCriticalChance, CharacterItemEffect::CriticalChancePercentage},
	{CriticalDamage, CharacterItemEffect::FlatCriticalDamage, CharacterItemEffect::CriticalDamagePercentage},
	{Accuracy, CharacterItemEffect::FlatAccuracy, CharacterItemEffect::AccuracyPercentage},
	{Resistance, CharacterItemEffect::FlatResistance, CharacterItemEffect::ResistancePercentage},
	{Speed, CharacterItemEffect::FlatSpeed, CharacterItemEffect::SpeedPercentage},
	{LifeSteal, CharacterItemEffect::FlatLifeSteal, CharacterItemEffect::LifeStealPercentage},
};

// Throws for Undefined, and the exception leaves GenerateStats. AddSets therefore calls this only
// after it has found a positive value for the effect.
CharacterStat StatOf(EquipmentSet::SetEffect effect) {
	using enum EquipmentSet::SetEffect;
	switch (effect) {
	case AttackPercentage: return Attack;
	case DefensePercentage: return Defense;
	case LifePercentage: return HP;
	case CritChancePercentage: return CriticalChance;
	// Both enums have an Accuracy and a Resistance. Inside this function the plain names mean the
	// set effects, so the returned stats must be qualified.
	case EquipmentSet::SetEffect::Accuracy: return CharacterStat::Accuracy;
	case EquipmentSet::SetEffect::Resistance: return CharacterStat::Resistance;
	case LifeStealPercentage: return LifeSteal;
	case CooldownReduction: return Speed;
	case MaxHpDestructionPercentage: return Destruction;
	case AutoAttackTrigger: return CounterAttack;
	case BonusHealPercentage: return Heal;
	case DamagePerLifeMissingPercentage: return Berserk;
	case FreezeChance: return StunAttack;
	case PoisonChance: return PoisonAttack;
	case Undefined: break;
	}
	throw ArgumentException("effect: " + NameOf(effect) + " has no stat");
}

// For stats that grow with the level, bonuses of skills and sets are percentages; for other stats they are absolute.
void AddBonus(StatsAggregator& aggregator, CharacterStat stat, const std::string& id, float value) {
	if (stat == Attack || stat == Defense || stat == HP)
		aggregator.AddMultiplier(id, value, true);
	else
		aggregator.AddFlatModifier(id, value);
}

// A saved item may refer to an effect, rank or level that no longer exists. Then it gives no bonus, but the critter
// stays usable.
EquipmentBalanceManager::EffectValues ValuesOfItem(
	const ICharacterEquipmentInstance& item, const EquipmentBalanceManager& balance) {
	try {
		return balance.GetItemEffectValues(item);
	} catch (const std::exception&) {
		// Letting the exception out would end GenerateStats halfway, with the base values set but
		// the bonuses incomplete.
		AppLogger::Exception(std::current_exception());
		return {};
	}
}

} // namespace

bool NewStatsHelper::GenerateStats(const NewCharacterHandler& character, CharacterStats& stats) const {
	return GenerateStats(
		character.information(), character.rank(), character.level(), character.skills(), character.equipment(), stats);
}

bool NewStatsHelper::GenerateStats(const CharacterInformation& information, std::uint8_t rank, std::uint8_t level,
	const Skills& skills, const Equipment& equipment, CharacterStats& stats) const {
	// The steps below change the aggregators in the map itself, so the old values must be copied
	// first.
	DisposableListWrapper<std::int32_t> before;
	for (const auto& [stat, aggregator] : stats) before.list().push_back(aggregator.value());

	Prepare(stats);
	for (auto& [stat, aggregator] : stats) {
		aggregator.UpdateCharacter(statsMultiplier.GetValueFor(stat, information, rank, level));
	}
	AddEquipment(equipment, stats);
	// This must stay between the two groups of bonuses: item modifiers are added before it, those
	// of skills and sets after it.
	for (auto& [stat, aggregator] : stats) aggregator.StartCalculatingBonus();
	AddSkills(skills, stats);
	AddSets(equipment, stats);

	// New stats are appended, so the old values are compared by position.
	before.list().resize(stats.size());
	// Positions added by the resize hold 0, so a new stat counts as changed only if its value is
	// not 0. For a map that was empty at the start, one nonzero stat is enough to return true.
	auto old = before.list().begin();
	for (const auto& [stat, aggregator] : stats) {
		// Returning early is fine, since the whole map has been updated by now.
		if (aggregator.value() != *old++) return true;
	}
	return false;
}

void NewStatsHelper::AddEquipment(const Equipment& equipment, CharacterStats& stats) const {
	for (const auto& [slot, handler] : equipment) {
		if (!handler) continue;
		const ICharacterEquipmentInstance& item = *handler->equipmentInstance();
		const EquipmentBalanceManager::EffectValues values = ValuesOfItem(item, equipmentBalance);
		const auto value = [&values](CharacterItemEffect effect) {
			return static_cast<float>(values[static_cast<std::size_t>(effect)]);
		};
		for (const ItemStat& row : ItemStats) {
			StatsAggregator& aggregator = stats.At(row.stat);
			// The unique id keeps two items of the same kind apart, so that both add their bonus.
			aggregator.AddFlatModifier(item.uniqueId(), value(row.flat));
			aggregator.AddMultiplier(item.uniqueId(), value(row.percentage), true);
		}
	}
}

void NewStatsHelper::AddSkills(const Skills& skills, CharacterStats& stats) const {
	for (const std::shared_ptr<NewSkillHandler>& skill : skills) {
		if (!skill || !skill->isPurchased()) continue;
		const CharacterSkillInformation& information = skill->information();
		const CharacterStat stat = information.bonusStats;
		// This compares positions in the enum, so reordering CharacterStat changes which skills
		// give a bonus.
		if (stat < Attack || stat > LifeSteal) continue;
		AddBonus(
			stats.At(stat), stat, skill->skillId(), GetSafeValue(information.bonusStatsPerRank, skill->skillRank()));
	}
}

// Counts the pieces over all slots first, since the value of a set depends on their number. Four
// AttackPercentage items and two CritChancePercentage items lead to two lookups, with counts 4 and
// 2. A positive result becomes a multiplier on Attack and a flat modifier on CriticalChance.
void NewStatsHelper::AddSets(const Equipment& equipment, CharacterStats& stats) const {
	OrderedMap<EquipmentSet::SetEffect, std::int32_t> pieces;
	for (const auto& [slot, handler] : equipment) {
		if (handler) ++pieces[handler->equipmentInstance()->set()];
	}
	for (const auto& [effect, count] : pieces) {
		const EquipmentSet* set = equipmentInfo.GetSetByEffect(effect);
		const float value = set ? equipmentInfo.GetSetEffectValue(*set, count) : 0;
		if (value <= 0) continue;
		const CharacterStat stat = StatOf(effect);
		AddBonus(stats.At(stat), stat, NameOf(effect), value);
	}
}

} // namespace critters

/*
 * Resolves a target mask into a list of fighters. Masks for the triggering fighter and for party
 * positions are answered directly. For the others, a Selection gathers the living fighters of the
 * requested sides and picks leaders and main targets in advance, and GetTargets then fills the
 * result from the remaining pool up to the requested number, in sorted, shuffled or pool order.
 * Fighters picked in advance therefore come first in the result.
 */
#include "game/battle/skills/SkillTargets.h"

#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/skills/CharacterSkillInformation.h"
#include "game/skills/NewSkillHandler.h"
#include "velmora/base/collections/OrderedSet.h"
#include "velmora/base/random/Random.h"

namespace critters {

namespace {

using Fighters = std::vector<Ref<CharacterWalk>>;

// Flags whose stat is added to the sort key unchanged. Distance and HP are missing here because
// SortKey has to compute them.
constexpr std::pair<TargetType, CharacterStat> StatKeys[] = {{TargetType::Attack, CharacterStat::Attack},
	{TargetType::Defense, CharacterStat::Defense}, {TargetType::CriticalChance, CharacterStat::CriticalChance},
	{TargetType::CriticalDamage, CharacterStat::CriticalDamage}, {TargetType::Accuracy, CharacterStat::Accuracy},
	{TargetType::Resistance, CharacterStat::Resistance}, {TargetType::Speed, CharacterStat::Speed},
	{TargetType::Burn, CharacterStat::Burn}};

// The possible targets, and those selected so far. A fighter added after a removal takes the free place in the pool;
// the order decides between fighters with equal values.
struct Selection {
	OrderedSet<Ref<CharacterWalk>> pool;
	Fighters result;

	// Moves a fighter from the pool to the result. The search keeps one that is both leader and
	// main target from counting twice.
	void Choose(const Ref<CharacterWalk>& fighter) {
		pool.Remove(fighter);
		if (std::ranges::find(result, fighter) == result.end()) result.push_back(fighter);
	}

	void ProcessTargetPool(const CharacterPack* pack, TargetType mask) {
		if (!pack) return;
		for (const Ref<CharacterWalk>& fighter : pack->characters()) {
			if (IsAlive(fighter)) pool.Add(fighter);
		}
		const Ref<CharacterWalk> leader = pack->GetLeadingCharacter();
		if (HasFlag(mask, TargetType::Leader) && IsAlive(leader)) Choose(leader);
	}
};

// Positions are relative to the caster's party slot.
Fighters GetPositionalTargets(
	const CharacterPack* pack, const CharacterWalk& origin, const Array<std::int32_t>& positions) {
	Fighters targets;
	const int slot = pack ? pack->GetCharacterIndex(origin) : -1;
	if (slot < 0) return targets;
	// From slot 2, a position of -1 refers to slot 1. Slots without a living fighter are skipped,
	// so the result can be shorter than the list of positions.
	for (const std::int32_t position : positions) {
		if (const Ref<CharacterWalk> fighter = pack->InSlot(slot + position); IsAlive(fighter))
			targets.push_back(fighter);
	}
	return targets;
}

// Several flags add up: an attack of 100 and a defense of 50 give 150. The caster gets the
// greatest possible distance, so that it comes last when the nearest fighter is wanted. HP counts
// as a fraction, so 30 of 120 gives 0.25, and a maximum of 0 adds nothing.
float SortKey(const CharacterWalk& fighter, const CharacterWalk& origin, TargetType mask) {
	float key = 0;
	if (HasFlag(mask, TargetType::Distance))
		key += &fighter == &origin ? std::numeric_limits<float>::max()
								   : (fighter.position() - origin.position()).length();
	for (const auto& [flag, stat] : StatKeys) {
		if (HasFlag(mask, flag)) key += fighter.BattleStat(stat);
	}
	if (HasFlag(mask, TargetType::HP)) {
		if (const float maxHp = fighter.BattleStat(CharacterStat::HP); maxHp > 0) key += fighter.currentHp() / maxHp;
	}
	return key;
}

// Lowest wins over Highest, and either one overrides Random. With none of the three, the order is
// ascending.
void Order(Fighters& candidates, const CharacterWalk& origin, TargetType mask) {
	const bool lowest = HasFlag(mask, TargetType::Lowest);
	const bool highest = !lowest && HasFlag(mask, TargetType::Highest);
	if (!lowest && !highest && HasFlag(mask, TargetType::Random)) return Shuffle(candidates);
	std::ranges::stable_sort(candidates, {}, [&](const Ref<CharacterWalk>& fighter) {
		// Negating the key, instead of reversing the sorted list, keeps fighters with equal values
		// in pool order.
		const float key = SortKey(*fighter, origin, mask);
		return highest ? -key : key;
	});
}

} // namespace

Fighters GetTargets(const SkillUse& use, CharacterWalk& origin, TargetType mask) {
	using enum TargetType;
	// Returned as it is, without the test for being alive that the pool applies.
	if (HasFlag(mask, TriggerTarget)) return {use.triggeredTarget};
	if (HasFlag(mask, Positional)) {
		// The mask is compared as a whole, so every other positional mask refers to the opponents.
		const Ref<CharacterPack>& pack = mask == PositionalAlly ? use.allies : use.opponents;
		return GetPositionalTargets(pack.get(), origin, use.skill->information().positionalTargets);
	}

	Selection selection;
	if (HasFlag(mask, Allies)) {
		selection.ProcessTargetPool(use.allies.get(), mask);
		if (HasFlag(mask, Main)) selection.Choose(&origin);
	}
	if (HasFlag(mask, Enemies)) {
		selection.ProcessTargetPool(use.opponents.get(), mask);
		if (HasFlag(mask, Main) && use.target) selection.Choose(use.target);
	}

	const bool all = HasFlag(mask, All);
	// PlusOne and PlusTwo can be combined, which gives 4 targets.
	const std::size_t count = all ? SIZE_MAX : 1 + (HasFlag(mask, PlusOne) ? 1 : 0) + (HasFlag(mask, PlusTwo) ? 2 : 0);
	// Fighters picked in advance are not cut down to the count: a leader and a main target both
	// stay, even if the count is 1.
	if (selection.result.size() >= count) return selection.result;
	// A copy is needed because Choose removes fighters from the pool while the loop below runs.
	Fighters candidates;
	for (const Ref<CharacterWalk>& fighter : selection.pool) candidates.push_back(fighter);
	if (!all) Order(candidates, origin, mask);
	for (const Ref<CharacterWalk>& fighter : candidates) {
		if (selection.result.size() < count) selection.Choose(fighter);
	}
	return selection.result;
}

} // namespace critters

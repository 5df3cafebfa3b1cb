#pragma once

#include "game/critters/CharacterStat.h"
#include "game/critters/Traits.h"

namespace critters {

class CharacterWalk;
class NewCharacterHandler;
class NewSkillHandler;

// The temporary stats of a fight, such as burn, stun or haste: whether a fighter's skills apply them to a target, and
// what the fighter's own do to it over time. The values are stored in the critter and change through
// CharacterWalk::UpdateStat.
class FighterStatuses {
public:
	// An attempt to apply a temporary stat to a fighter.
	struct EffectProc {
		CharacterStat effect{};
		float procChance = 0; // 0 to 1; a negative chance always succeeds
		float bonusAccuracy = 0;
		float value = 0;     // 0 means the stat's default value
		float statValue = 1; // a factor for the value
		bool targetIsAlly = false;
		bool selfApply = false;
		bool shouldCritical = false;
		Traits statTraits{};
	};

	explicit FighterStatuses(CharacterWalk& owner) : fighter(owner) {}

	// Attempts to apply the first or, with isAdditional, the second temporary stat of a skill.
	void ChangeStatsCallback(
		const NewSkillHandler& attack, CharacterWalk& target, bool shouldCritical, bool isAdditional);
	void EvaluateEffectProc(const EffectProc& proc, CharacterWalk& target);
	// Call in each simulation step of a battle.
	void TriggerUpdateEffects();
	// When a stacking stat has taken effect, its stack shrinks by a fixed share, and at least by 1.
	void UseUpStack(CharacterStat stat, float stack);
	// A number from the game's data whose meaning depends on the stat.
	float CustomValue(CharacterStat stat) const;

private:
	NewCharacterHandler& critter() const;
	bool HasStatusApplied(const CharacterWalk& target, float bonusAccuracy, float bonusResistance) const;
	void GiveEffect(const EffectProc& proc, CharacterWalk& receiver);
	void RunDownDurations();
	void ApplyBurn();
	void ApplyPoison();
	void ApplyDoom();
	void ApplyCleanse();
	void ApplyEnrage();
	void ApplyCharge();

	CharacterWalk& fighter;
	std::uint32_t seenStatsVersion = 0;
	float secondTriggerCooldown = 1;
	float halfSecondTriggerCooldown = 0.5f;
	float enrageTimer = 0;
	float enrageTimeToStack = 0;
};

} // namespace critters

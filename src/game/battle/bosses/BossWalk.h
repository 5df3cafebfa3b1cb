#pragma once

#include "game/battle/fighters/CharacterWalk.h"
#include "game/events/Signal.h"

#include "velmora/engine/motion/Operations.h"

namespace critters {

// A goal for the party: to reduce the boss's health by targetHp, starting from currentHp.
struct HpThreshold {
	float currentHp = 0;
	float targetHp = 0;
};

// Base of dungeon bosses. A boss can ignore part of its targets' defense, revive its fallen helpers, and set the party
// a health threshold, which the boss's health bar shows. Derived classes add what is special about one boss.
class BossWalk : public CharacterWalk, public IOperations {
public:
	Signal<HpThreshold> onSetupHpThreshold;
	Signal<float> onCleanHpThreshold; // with the boss's present health
	Signal<> onReviveAllies;

	// Sets the share of its targets' defense that is ignored, 0 to 1.
	void SetIgnoreDef(float share) { ignoreDef = share; }
	void CustomPerformSkill(const Skill& skill, const Callback& onHitCallback = {}) {
		UseSkill(skill, onHitCallback, true);
	}
	void SetupeHpThreshold(float currentHp, float targetHp) { onSetupHpThreshold.Trigger({currentHp, targetHp}); }
	void CleanHpThreshold(float currentHp) { onCleanHpThreshold.Trigger(currentHp); }
	void ReviveAllies() { onReviveAllies.Trigger(); }

	Vector3 CharacterSize() const override;
	void HitCallback(const NewSkillHandler& skill, CharacterWalk& target, bool isAoe) override;
	float CalculateDamageMitigation(float damage, float defense) const override;
	void List(Members& m) override;
	void ListOperations(Operations& operations) override;

private:
	float ignoreDef = 0;
};

// The boss of the mushroom dungeon. One of its skills calls its fallen helpers back.
class BossMushroomWalk : public BossWalk {};

} // namespace critters

#pragma once

#include "game/battle/fighters/CharacterWalk.h"
#include "game/events/Signal.h"

#include "engine/motion/Operations.h"

// A goal for the party: to take so much health off the boss, counted from what it has now.
struct HpThreshold {
	float currentHp = 0;
	float targetHp = 0;
};

// The boss of a dungeon. It has a size of its own, can pierce defense, call its fallen helpers back and set the party
// a goal that the boss's health bar shows. What makes one boss differ from the next is in the derived classes.
class BossWalk : public CharacterWalk, public IOperations {
public:
	Signal<HpThreshold> onSetupHpThreshold;
	Signal<float> onCleanHpThreshold; // with its present health
	Signal<> onReviveAllies;

	// The share of its targets' defense that does not count.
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

// The boss of the mushroom dungeon, which has no trick beyond its skills.
class BossMushroomWalk : public BossWalk {};

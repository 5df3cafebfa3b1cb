#pragma once

#include "BattleFixture.h"
#include "game/data/EconomyRepository.h"

// One against one, in a battle that has begun and in which nobody acts unless the test says so. Both have 1,000
// health; no defense, critical hit, resistance or random multiplier blurs the numbers.
class Duel : public BattleFixture {
protected:
	Duel() {
		auto& economy = Get<EconomyRepository>();
		economy.minRandomDamageMultiplier = economy.maxRandomDamageMultiplier = 100;
	}

	// The skills must have been defined before.
	void Begin(
		const std::vector<std::string>& heroSkills = {"blow"}, const std::vector<std::string>& foeSkills = {"blow"}) {
		const Critter heroCritter = MakeCritter("fox", heroSkills), foeCritter = MakeCritter("goat", foeSkills);
		Fight({heroCritter}, {foeCritter});
		hero = &FighterOf(heroCritter);
		foe = &FighterOf(foeCritter);
		Level(*hero);
		Level(*foe);
	}

	static void Level(CharacterWalk& fighter) {
		SetStat(fighter, CharacterStat::HP, 1000);
		SetStat(fighter, CharacterStat::Defense, 0);
		SetStat(fighter, CharacterStat::CriticalChance, 0);
		SetStat(fighter, CharacterStat::CriticalDamage, 50);
		SetStat(fighter, CharacterStat::Resistance, 0);
		SetHp(fighter, 1000);
	}

	static void SetHp(CharacterWalk& fighter, float hp) { fighter.characterHandler()->currentHp().Set(hp); }
	static float Temporary(const Ref<CharacterWalk>& fighter, CharacterStat stat) {
		return fighter->characterHandler()->GetTemporaryStat(stat);
	}
	static CharacterWalk::Skill SkillOf(const Ref<CharacterWalk>& fighter, const std::string& id = "blow") {
		for (const CharacterWalk::Skill& skill : fighter->characterHandler()->skills()) {
			if (skill && skill->skillId() == id) return skill;
		}
		throw ArgumentException("It has no skill " + id);
	}

	// Gives the health that the target loses.
	static float Hit(
		const Ref<CharacterWalk>& attacker, const Ref<CharacterWalk>& target, const std::string& id = "blow") {
		const float before = target->currentHp();
		attacker->ApplySkill(*SkillOf(attacker, id), *target, false);
		return before - target->currentHp();
	}

	// A passive skill without cooldown and delay.
	CharacterSkillInformation& DefinePassive(
		const std::string& id, CharacterSkillFlags trigger, TargetType target, float value) {
		CharacterSkillInformation& skill = DefineSkill(id, value);
		skill.skillFlags = {CharacterSkillFlags::IsPassive, trigger};
		skill.target = target;
		skill.cooldownPerRank = {0};
		skill.executionCount = 0;
		skill.anticipationTime = 0;
		return skill;
	}

	CharacterSkillInformation& blow = DefineSkill("blow");
	Ref<CharacterWalk> hero;
	Ref<CharacterWalk> foe;
};

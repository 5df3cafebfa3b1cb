#pragma once

#include "game/battle/skills/SkillUse.h"

class Template;

// One execution of a skill on its way to one target. When it lands, the caster's callback runs, the hit effect shows,
// and the skill leaves its area, blasts those nearby and pushes, as far as it does such things.
class SkillHit {
public:
	// A reflected hit lands on its own caster.
	SkillHit(std::shared_ptr<const SkillUse> use, CharacterWalk& origin, CharacterWalk& target, bool reflected);

	void Land() const;

private:
	std::shared_ptr<const Template> HitEffect() const;
	void LeaveArea() const;
	void Blast() const;
	void Push() const;

	std::shared_ptr<const SkillUse> use;
	Ref<CharacterWalk> origin;
	Ref<CharacterWalk> currentOrigin; // from whom it comes in the end
	Ref<CharacterWalk> currentTarget;
	bool pushes;
};

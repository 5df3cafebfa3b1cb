#pragma once

#include "game/battle/skills/SkillUse.h"

namespace velmora {
class Template;
}

namespace critters {

// One execution of a skill against one target. When it lands, it calls the caster's hitCallback and shows the hit
// effect. Depending on the skill it also creates an area of effect, damages nearby fighters and pushes the target.
class SkillHit {
public:
	// A reflected hit lands on the caster.
	SkillHit(std::shared_ptr<const SkillUse> use, CharacterWalk& origin, CharacterWalk& target, bool reflected);

	void Land() const;

private:
	std::shared_ptr<const Template> HitEffect() const;
	void LeaveArea() const;
	void Blast() const;
	void Push() const;

	std::shared_ptr<const SkillUse> use;
	Ref<CharacterWalk> origin;
	Ref<CharacterWalk> currentOrigin; // the attacker after a reflection
	Ref<CharacterWalk> currentTarget;
	bool pushes;
};

} // namespace critters

#pragma once

#include "base/Owned.h"
#include "game/battle/simulation/DelayedCallbackSequence.h"
#include "game/battle/skills/SkillUse.h"

// Plays the skills of one fighter during one battle. It chooses their targets and runs their timelines in gameplay
// time: the wind-up, the cast effect, then one or more executions. Each execution sends a SkillHit to every target,
// at once or with a projectile. What a hit does to health is the fighter's matter.
class SkillExecution : public Owned {
public:
	explicit SkillExecution(CharacterWalk& origin);

	void Tick();
	// Only a skill without executions and without delay hits inside this call.
	void PerformSkill(SkillUse use);

private:
	using Use = std::shared_ptr<const SkillUse>;
	using Targets = std::vector<Ref<CharacterWalk>>;

	void PerformSkillAnimation(const Use& use, const Targets& targets);
	void PlayAnticipation(const NewSkillHandler& skill) const;
	void ShowCast(const NewSkillHandler& skill, const Targets& targets) const;
	void ScheduleExecutions(DelayedCallbackSequence& timeline, const Use& use, float delay);
	// One execution.
	void Skill(const Use& use, const Targets& targets) const;

	Ref<CharacterWalk> origin;
	DelayedCallbackSequences delayedCallbackSequences;
};

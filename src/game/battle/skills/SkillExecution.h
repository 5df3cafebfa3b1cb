#pragma once

#include "game/battle/simulation/DelayedCallbackSequence.h"
#include "game/battle/skills/SkillUse.h"
#include "velmora/base/Owned.h"

namespace critters {

// Plays the skills of one fighter in one battle. It selects the targets and runs a timeline in gameplay time:
// anticipation, cast effect, then one or more executions. Each execution creates a SkillHit for every target, which
// lands at once or with a projectile. The fighter itself computes damage and healing.
class SkillExecution : public Owned {
public:
	explicit SkillExecution(CharacterWalk& origin);

	void Tick();
	// Only a skill without executions and without a delay takes effect within this call.
	void PerformSkill(SkillUse use);

private:
	using Use = std::shared_ptr<const SkillUse>;
	using Targets = std::vector<Ref<CharacterWalk>>;

	void PerformSkillAnimation(const Use& use, const Targets& targets);
	void PlayAnticipation(const NewSkillHandler& skill) const;
	void ShowCast(const NewSkillHandler& skill, const Targets& targets) const;
	void ScheduleExecutions(DelayedCallbackSequence& timeline, const Use& use, float delay);
	// Performs one execution.
	void Skill(const Use& use, const Targets& targets) const;

	Ref<CharacterWalk> origin;
	DelayedCallbackSequences delayedCallbackSequences;
};

} // namespace critters

/*
 * Applies a skill repeatedly to those of its targets whose feet are inside a box. Until Setup has
 * supplied the skill, updates do nothing. Each update advances two timers by the frame time, one
 * for the next pulse and one for the whole life, and the object destroys itself when its life is
 * over or no target exists any more.
 */
#include "game/battle/skills/AreaOfEffect.h"

#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/simulation/GameplayStatic.h"
#include "game/battle/skills/SkillEffects.h"
#include "game/skills/NewSkillHandler.h"
#include "velmora/engine/Time.h"
#include "velmora/engine/math/Box.h"
#include "velmora/engine/scene/Template.h"

namespace critters {

void AreaOfEffect::List(Members& m) { m("colliderSize", colliderSize); }

void AreaOfEffect::Setup(std::shared_ptr<NewSkillHandler> newSkill, Ref<CharacterWalk> caster,
	std::vector<Ref<CharacterWalk>> newTargets, std::shared_ptr<const Template> hitEffect) {
	skill = std::move(newSkill);
	origin = caster;
	targets = std::move(newTargets);
	hitPrefab = std::move(hitEffect);
	// The first pulse comes after a full interval, not on creation.
	damageTimer = skill->information().aoeTick;
}

void AreaOfEffect::OnUpdate() {
	if (!skill) return;
	const auto frameTime = static_cast<float>(Clock().frameTime);
	lifeTimer += frameTime;
	damageTimer -= frameTime;
	if (damageTimer <= 0) {
		// Restarts from the full interval, so a long frame causes one pulse at most.
		damageTimer = skill->information().aoeTick;
		Pulse();
	}
	std::erase_if(targets, [](const Ref<CharacterWalk>& target) { return !target; });
	// Tested after the pulse, so that a pulse due in the last frame still happens.
	if (targets.empty() || lifeTimer >= skill->information().aoeLifetime) object().Destroy();
}

void AreaOfEffect::Pulse() const {
	const Box collider{object().transform().worldPosition(), colliderSize};
	for (const Ref<CharacterWalk>& target : targets) {
		if (!target || !collider.Contains(target->feetPosition())) continue;
		if (hitPrefab)
			hitPrefab->InstantiateAt(target->feetPosition() + GameplayStatic::TowardsCamera())
				.DestroyAfter(SkillEffects::Lifetime);
		// Without its caster the area still shows hit effects, but no longer applies the skill.
		if (origin) origin->ApplySkill(*skill, *target, true);
	}
}

} // namespace critters

/*
 * Carries out what a skill does to one fighter. The constructor settles who attacks and who is
 * hit, swapping the two for a reflection, and Land then applies the callback, the hit effect, the
 * area, the blast and the push in that order. Land may run long after construction, when a
 * projectile arrives, so the fighters are held as references that are tested before use.
 */
#include "game/battle/skills/SkillHit.h"

#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/scene/CharacterPack.h"
#include "game/battle/simulation/GameplayStatic.h"
#include "game/battle/skills/AreaOfEffect.h"
#include "game/battle/skills/SkillEffects.h"
#include "game/battle/skills/SkillTargets.h"
#include "game/logging/AppLogger.h"
#include "game/skills/NewSkillHandler.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/math/Box.h"
#include "velmora/engine/motion/Motions.h"
#include "velmora/engine/scene/Template.h"

namespace critters {

namespace {

// Fighters are not pushed beyond this distance from the centre of the field.
constexpr float PushLimit = 2;
// Fighters closer than this are not pulled.
constexpr float MinPullDistance = 1;
constexpr double PushSeconds = 0.5;

} // namespace

// Whether the hit pushes is settled here, not on landing. Members are initialised in the order of
// their declaration, so `use` is ready when `pushes` reads it, whereas skillUse has already been
// moved from.
SkillHit::SkillHit(
	std::shared_ptr<const SkillUse> skillUse, CharacterWalk& caster, CharacterWalk& target, bool reflected)
	: use(std::move(skillUse)),
	  origin(&caster),
	  currentOrigin(reflected ? &target : &caster),
	  currentTarget(reflected ? &caster : &target),
	  pushes(
		  use->skill->information().pushDistanceOnHit != 0 && !target.dead() && !target.disabled() && !target.boss()) {}

void SkillHit::Land() const {
	// The caster is needed even for a reflected hit, because effects, areas and blasts are still
	// created in its name.
	if (!currentTarget || !origin) return;
	const CharacterSkillInformation& information = use->skill->information();
	use->hitCallback(*currentTarget);
	if (use->skill->hitVFX()) {
		const Vector3 offset = information.hitVFXOffset + GameplayStatic::TowardsCamera();
		SkillEffects::InstantiateAt(*HitEffect(), *origin, currentTarget.get(),
			{information.hitVFXAnchor, offset, information.hitVFXRotatingMode});
	}
	LeaveArea();
	if (information.blastRadius > 0 && use->skill->baseAOEValue() != 0) Blast();
	if (pushes && currentOrigin) Push();
}

// Prefers the effect for enemies. The result is null if the skill has neither, and an area of
// effect then shows none.
std::shared_ptr<const Template> SkillHit::HitEffect() const {
	const auto onEnemies = use->skill->hitEnemyVFX();
	return onEnemies ? onEnemies : use->skill->hitVFX();
}

void SkillHit::LeaveArea() const {
	const auto area = use->skill->areaOfEffect();
	if (!area) return;
	const CharacterSkillInformation& information = use->skill->information();
	// Tested on the template before copying, so that no useless copy is left in the scene and the
	// Find on the copy below succeeds.
	if (!area->root().Find<AreaOfEffect>()) {
		return AppLogger::Exception(
			Exception("Skill " + information.id + " has an area of effect prefab without the AreaOfEffect component"));
	}

	CharacterPack::Fighters targets;
	// The list is fixed when the area is created. Which of these fighters are actually hit is
	// decided by their position at each pulse.
	for (const auto& [side, pack] :
		{std::pair(TargetType::Enemies, use->opponents), {TargetType::Allies, use->allies}}) {
		if (pack && HasFlag(information.target, side))
			std::ranges::copy(pack->NonNullCharacters(), back_inserter(targets));
	}
	const Vector3 anchor = SkillEffects::AnchorPosition(
		origin.get(), currentTarget.get(), information.fieldEffectAnchor);
	SkillEffects::Place(*area, anchor + information.fieldEffectOffset, origin->ally())
		.Find<AreaOfEffect>()
		->Setup(use->skill, origin, std::move(targets), HitEffect());
}

// Uses the positions in the rules, not those of the pictures, which BodySpacing moves apart.
void SkillHit::Blast() const {
	using enum TargetType;
	const auto center = [](const CharacterWalk& fighter) { return fighter.centerPosition() - fighter.pictureOffset(); };
	const CharacterSkillInformation& information = use->skill->information();
	// The size is twice the radius: a radius of 1.5 gives 3 along each axis.
	const Box reach{center(*currentTarget), Vector3{2, 2, 2} * information.blastRadius};
	// Keeps only the sides from the skill's mask and adds All, so that flags for a single target
	// or an order do not narrow the blast. The target itself can be among the fighters.
	for (const Ref<CharacterWalk>& fighter :
		GetTargets(*use, *origin, (information.target & (Allies | Enemies)) | All)) {
		if (reach.Contains(center(*fighter))) origin->HitCallback(*use->skill, *fighter, true);
	}
}

// Pushes the target away from the attacker. A negative distance pulls it.
void SkillHit::Push() const {
	const float distance = use->skill->information().pushDistanceOnHit;
	const float from = currentOrigin->position().x;
	Vector3 goal = currentTarget->position();
	// A target already beyond the limit stays where it is, since clamping would drag it back
	// towards the centre.
	if (std::abs(goal.x) > PushLimit || (distance < 0 && std::abs(from - goal.x) < MinPullDistance)) return;
	// With the attacker at -1 and the target at 0.5, a distance of 2 leads to 2.5, which is
	// clamped to 2, and a distance of -0.5 leads to 0. At equal positions the push goes to the
	// right.
	goal.x = std::clamp(goal.x + (from > goal.x ? -distance : distance), -PushLimit, PushLimit);
	MoveWorldTo(currentTarget->object(), goal, PushSeconds).SetEasing(Easing::InOutSine);
}

} // namespace critters

/*
 * Works out where a skill's effect belongs, creates a copy there, turns it and limits its life.
 * The overload for a list of targets decides how many copies are needed and leaves each to the
 * overload for a single target. AnchorPosition also serves callers that create their own objects,
 * and accepts null for either fighter.
 */
#include "game/battle/skills/SkillEffects.h"

#include "game/battle/fighters/CharacterWalk.h"
#include "game/battle/skills/IVfxSetup.h"
#include "velmora/base/Exception.h"
#include "velmora/engine/scene/Template.h"

namespace critters {

namespace SkillEffects {
namespace {

constexpr Vector3 FieldCenter{0, 0, 9.2f};

bool IsOnTarget(VFXAnchor anchor) { return anchor == VFXAnchor::TargetCenter || anchor == VFXAnchor::TargetFeet; }

void Aim(Transform& effect, const CharacterWalk& target, SkillRotatingMode rotatingMode) {
	const Vector3 center = target.centerPosition();
	switch (rotatingMode) {
	case SkillRotatingMode::Undefined:
	case SkillRotatingMode::None: return;
	case SkillRotatingMode::LookAt: return effect.LookAt(center);
	// The goal has the effect's own height, so the effect turns sideways without tilting.
	case SkillRotatingMode::RotateYTowards: return effect.LookAt({center.x, effect.worldPosition().y, center.z});
	}
	// Reached only by a value outside the enumeration.
	throw ArgumentException("rotatingMode: there is none with the number " + NameOf(rotatingMode));
}

} // namespace

Vector3 AnchorPosition(const CharacterWalk* origin, const CharacterWalk* target, VFXAnchor anchor) {
	// The target is used if the anchor asks for it and it exists, or if there is no caster.
	// Otherwise the caster is used, so the result is null only when both are.
	const CharacterWalk* fighter = (IsOnTarget(anchor) && target) || !origin ? target : origin;
	if (!fighter || anchor == VFXAnchor::Zero) return FieldCenter;
	if (anchor == VFXAnchor::CasterAttackPosition) return fighter->attackStartPosition->transform().worldPosition();
	if (anchor == VFXAnchor::CasterFeet || anchor == VFXAnchor::TargetFeet) return fighter->feetPosition();
	return fighter->centerPosition();
}

Object& Place(const Template& effect, const Vector3& position, bool byAlly) {
	return effect.InstantiateAt(position, byAlly ? Quaternion() : Quaternion::FromAngles({0, 180, 0}));
}

void InstantiateAt(
	const Template& effect, const CharacterWalk& origin, const CharacterWalk* target, const Placement& placement) {
	Vector3 offset = placement.offset;
	// Only the offset is mirrored, not the anchor: an x of 1.5 becomes -1.5 for an enemy caster.
	if (!origin.ally()) offset.x = -offset.x;
	Object& copy = Place(effect, AnchorPosition(&origin, target, placement.anchor) + offset, origin.ally());
	copy.DestroyAfter(Lifetime);
	if (!target) return;
	// Replaces the rotation given by Place, except in the modes Undefined and None, which keep it.
	Aim(copy.transform(), *target, placement.rotatingMode);
	if (auto* setup = copy.Find<IVfxSetup>()) setup->SetTarget(*target->bodyCenter);
}

void InstantiateAt(const Template& effect, const CharacterWalk& origin, const std::vector<Ref<CharacterWalk>>& targets,
	const Placement& placement) {
	// For other anchors the first target only serves for aiming. It may be null, and then the copy
	// is not turned.
	if (!IsOnTarget(placement.anchor))
		return InstantiateAt(effect, origin, targets.empty() ? nullptr : targets.front().get(), placement);
	for (const Ref<CharacterWalk>& target : targets) {
		if (target) InstantiateAt(effect, origin, target.get(), placement);
	}
}

} // namespace SkillEffects

} // namespace critters

#pragma once

#include "engine/math/Geometry.h"
#include "engine/scene/Ref.h"
#include "game/skills/CharacterSkillInformation.h"

class CharacterWalk;
class Object;
class Template;

// Places the short-lived pictures of a skill on the field.
namespace SkillEffects {

// Seconds of frame time.
inline constexpr double Lifetime = 2;

struct Placement {
	VFXAnchor anchor{};
	Vector3 offset = {}; // as for the player's side
	SkillRotatingMode rotatingMode = SkillRotatingMode::None;
};

// Where the fighter that an anchor names is gone, the other one stands in.
Vector3 AnchorPosition(const CharacterWalk* origin, const CharacterWalk* target, VFXAnchor anchor);

// A copy that stands in the world, turned round for an enemy.
Object& Place(const Template& effect, const Vector3& position, bool byAlly);

// One copy, which is destroyed after its lifetime. The target may be null.
void InstantiateAt(
	const Template& effect, const CharacterWalk& origin, const CharacterWalk* target, const Placement& placement);
// One copy for each target when the anchor is a target's, else one for all.
void InstantiateAt(const Template& effect, const CharacterWalk& origin, const std::vector<Ref<CharacterWalk>>& targets,
	const Placement& placement);

} // namespace SkillEffects

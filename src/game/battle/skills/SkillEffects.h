#pragma once

#include "game/skills/CharacterSkillInformation.h"
#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/scene/Ref.h"

namespace velmora {
class Object;
class Template;
} // namespace velmora

namespace critters {

class CharacterWalk;

// Places the short-lived visual effects of skills.
namespace SkillEffects {

// In seconds of frame time.
inline constexpr double Lifetime = 2;

struct Placement {
	VFXAnchor anchor{};
	Vector3 offset = {}; // for the player's side; mirrored for enemies
	SkillRotatingMode rotatingMode = SkillRotatingMode::None;
};

// If the fighter that the anchor refers to is gone, the other one is used.
Vector3 AnchorPosition(const CharacterWalk* origin, const CharacterWalk* target, VFXAnchor anchor);

// Creates a copy at a world position, mirrored for enemies.
Object& Place(const Template& effect, const Vector3& position, bool byAlly);

// Creates a copy that is destroyed after Lifetime. The target may be null.
void InstantiateAt(
	const Template& effect, const CharacterWalk& origin, const CharacterWalk* target, const Placement& placement);
// Creates a copy for each target if the anchor refers to targets, otherwise a single one.
void InstantiateAt(const Template& effect, const CharacterWalk& origin, const std::vector<Ref<CharacterWalk>>& targets,
	const Placement& placement);

} // namespace SkillEffects

} // namespace critters

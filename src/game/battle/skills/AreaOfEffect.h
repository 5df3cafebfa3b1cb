#pragma once

#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/scene/Component.h"

namespace velmora {
class Template;
}

namespace critters {

class CharacterWalk;
class NewSkillHandler;

// An area of effect on the ground. At fixed intervals it hits or heals its targets that stand in it, as a skill of its
// caster. It lives for a fixed time, in frame time.
class AreaOfEffect : public Component {
public:
	// An axis-aligned box around its position. A fighter is inside if its feet are.
	Vector3 colliderSize{1, 1, 1};

	// hitPrefab may be null.
	void Setup(std::shared_ptr<NewSkillHandler> skill, Ref<CharacterWalk> origin,
		std::vector<Ref<CharacterWalk>> targets, std::shared_ptr<const Template> hitPrefab);

	void List(Members& m) override;
	void OnUpdate() override;

private:
	void Pulse() const;

	std::shared_ptr<NewSkillHandler> skill;
	Ref<CharacterWalk> origin;
	std::vector<Ref<CharacterWalk>> targets;
	std::shared_ptr<const Template> hitPrefab;
	float lifeTimer = 0;
	float damageTimer = 0;
};

} // namespace critters

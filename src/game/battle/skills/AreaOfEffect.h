#pragma once

#include "engine/math/Geometry.h"
#include "engine/scene/Component.h"

class CharacterWalk;
class NewSkillHandler;
class Template;

// What a field skill leaves on the ground. At a fixed rhythm and for a fixed time it hits or heals, in its caster's
// name, those of its targets who stand in it. It runs in frame time, whatever the game speed.
class AreaOfEffect : public Component {
public:
	// The axis-aligned box around its place in which a fighter's feet count as inside.
	Vector3 colliderSize{1, 1, 1};

	// The hit effect may be null.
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

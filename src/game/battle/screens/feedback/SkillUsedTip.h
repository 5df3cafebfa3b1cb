#pragma once

#include "velmora/engine/math/Geometry.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {
class Group;
class Label;
} // namespace velmora

namespace critters {

class AsyncImage;
class NewSkillHandler;

// Shows the name of the skill that a party member has just used, above its card. It fades out and destroys itself.
class SkillUsedTip final : public Component {
public:
	void Present(const NewSkillHandler& skill);

	void List(Members& m) override;
	void OnDestroyed() override { sequence.Kill(); }

private:
	Ref<Label> skillName;
	Ref<AsyncImage> skillIcon;
	Ref<Group> canvasGroup;
	Vector2 originalPosition;
	Tween sequence;
};

} // namespace critters

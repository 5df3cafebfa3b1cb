#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {
class Group;
}

namespace critters {

class AsyncImage;
class IAsyncSpriteProvider;
class SkillUnlockPopupView;

// One icon on the roulette of SkillUnlockPopupView. It fades out as it turns away, and gets another icon while it is
// invisible. The main piece stops in front: in the first round it shows a random icon, then that of the skill.
class SkillRoulettePiece final : public Component {
public:
	void SetSprite(std::shared_ptr<IAsyncSpriteProvider> provider);
	// Shows the skill's icon from now on.
	void ForceSprite();

	void List(Members& m) override;
	void OnLateUpdate() override;

private:
	void ChangeSprite();

	Ref<SkillUnlockPopupView> view;
	Ref<AsyncImage> icon;
	Ref<Object> center;
	Ref<Group> canvasGroup;
	float divider = 1; // the depth over which the icon fades
	float offset = 0;
	bool isMain = false;
	bool firstPresentation = true;
};

} // namespace critters

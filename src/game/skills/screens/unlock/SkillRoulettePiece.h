#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Object.h"

class AsyncImage;
class Group;
class IAsyncSpriteProvider;
class SkillUnlockPopupView;

// One icon on the drum of the skill unlock popup. It fades as it turns away, and takes another icon once it is out of
// sight. The main piece stops in front: it comes round once with a random icon, then with the skill's.
class SkillRoulettePiece final : public Component {
public:
	void SetSprite(std::shared_ptr<IAsyncSpriteProvider> provider);
	// The skill's icon, from now on.
	void ForceSprite();

	void List(Members& m) override;
	void OnLateUpdate() override;

private:
	void ChangeSprite();

	Ref<SkillUnlockPopupView> view;
	Ref<AsyncImage> icon;
	Ref<Object> center;
	Ref<Group> canvasGroup;
	float divider = 1; // over how much depth it fades
	float offset = 0;
	bool isMain = false;
	bool firstPresentation = true;
};

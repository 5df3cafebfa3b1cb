#pragma once

#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/popups/PopupArguments.h"
#include "game/ui/widgets/IClickable.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Image.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/tasks/Task.h"
#include "velmora/engine/ui/Rectangle.h"

namespace critters {

// Shows a pointing hand and a copy of the target. The copy is placed above the dark overlay, exactly over the original,
// and passes the player's tap on to it.
class InteractionPromptPopupView final : public BaseAnimatedPopupView {
public:
	// A tap on the copy calls the callback, then the target's own action. Shows nothing if the target is null.
	void TriggerPrompt(HandFlags flags, Ref<IClickable> target, std::function<void()> callback);
	void HideHand();
	// The copy that the player can tap. Null between two prompts.
	Ref<Rectangle> copy() const { return copyTransform; }

	void List(Members& m) override;
	void OnCreated() override;
	void OnLateUpdate() override { FollowTarget(); }
	void OnDestroyed() override;

private:
	Sequence PresentationSequence() override;
	Sequence DismissSequence() override;
	void ShowHand(HandFlags flags);
	void FollowTarget();

	Ref<Image> handSprite;
	Ref<Object> hand;
	Ref<Object> glow;
	Ref<Object> parent;
	Ref<Rectangle> targetTransform;
	Ref<Rectangle> copyTransform;
	Tween fadeTween;
};

} // namespace critters

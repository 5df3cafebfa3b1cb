#pragma once

#include "engine/motion/Tween.h"
#include "engine/picture/Image.h"
#include "engine/scene/Object.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Rectangle.h"
#include "game/ui/popups/BaseAnimatedPopupView.h"
#include "game/ui/popups/PopupArguments.h"
#include "game/ui/widgets/IClickable.h"

// The pointing hand, and a live copy of what it points at. The copy lies above the veil exactly where the original lies
// beneath it, and passes the player's tap on.
class InteractionPromptPopupView final : public BaseAnimatedPopupView {
public:
	// A tap on the copy runs the callback, then the target's own action. Without a target nothing is shown.
	void TriggerPrompt(HandFlags flags, Ref<IClickable> target, std::function<void()> callback);
	void HideHand();
	// What there is to tap; null between two prompts.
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

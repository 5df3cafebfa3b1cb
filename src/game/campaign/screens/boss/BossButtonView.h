#pragma once

#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/events/Signal.h"

class Group;
class ShinyMotionController;
class UiButton;

// The button that calls the boss. It starts hidden and blocked; a press while it is blocked is reported apart.
class BossButtonView final : public Component {
public:
	Ref<UiButton> button;
	Ref<Group> canvasGroup;
	Ref<ShinyMotionController> shinyMotionController;

	Signal<> onButtonPressed;
	Signal<> onBlockedButtonPressed;

	// It also lifts the block, but stays dimmed if it was.
	void Show();
	void Hide();
	void DisableButton();
	void EnableButton();

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override { scaleTween.Kill(); }

private:
	Tween scaleTween;
	bool hidden = true;
	bool blocked = true;
};

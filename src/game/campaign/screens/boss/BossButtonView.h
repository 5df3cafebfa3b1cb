#pragma once

#include "game/events/Signal.h"
#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/scene/Component.h"

namespace velmora {
class Group;
}

namespace critters {

class ShinyMotionController;
class UiButton;

// The button that starts the boss fight. Initially it is hidden and blocked. Presses on a blocked button raise
// onBlockedButtonPressed.
class BossButtonView final : public Component {
public:
	Ref<UiButton> button;
	Ref<Group> canvasGroup;
	Ref<ShinyMotionController> shinyMotionController;

	Signal<> onButtonPressed;
	Signal<> onBlockedButtonPressed;

	// Also unblocks the button, but does not reset its dimmed look.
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

} // namespace critters

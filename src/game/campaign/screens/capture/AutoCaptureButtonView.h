#pragma once

#include "engine/motion/Tween.h"
#include "game/events/Signal.h"
#include "game/ui/widgets/UiButton.h"

class Group;
class Label;
class Object;
class WalletCell;

// The switch for automatic captures. It shows the taming charms, shakes now and then while it is on, and explains
// itself in a tooltip.
class AutoCaptureButtonView final : public UiButton {
public:
	Ref<WalletCell> counter;
	Ref<Label> tooltipText;
	Ref<Group> tooltipGroup;
	Ref<Object> rotationRoot;

	// With the state that the player asks for.
	Signal<bool> onToggle;

	void SetState(bool on);
	// Says what the present state means.
	void ToggleState();
	void ShowUnlockTooltip(std::string_view hint) { ShowTooltip(hint); }

	void List(Members& m) override;
	void OnCreated() override;
	void OnDestroyed() override;

private:
	void ShowTooltip(std::string_view message);
	void StartShaking();

	bool state = false;
	Tween tooltipSequence;
	Tween shakeSequence;
};

#pragma once

#include "game/events/Signal.h"
#include "game/ui/widgets/UiButton.h"
#include "velmora/engine/motion/Tween.h"

namespace velmora {
class Group;
class Label;
class Object;
} // namespace velmora

namespace critters {

class WalletCell;

// The toggle button for automatic captures. It shows the number of taming charms, shakes now and then while it is on,
// and explains its state in a tooltip.
class AutoCaptureButtonView final : public UiButton {
public:
	Ref<WalletCell> counter;
	Ref<Label> tooltipText;
	Ref<Group> tooltipGroup;
	Ref<Object> rotationRoot;

	// Raised with the state that the player selects.
	Signal<bool> onToggle;

	void SetState(bool on);
	// Shows the tooltip for the present state.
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

} // namespace critters

#pragma once

#include "game/ui/tooltips/BaseTooltip.h"

struct GenericButtonArgs {
	std::string textKey;
	std::function<void()> onButtonClicked;
	UIButtonStyle buttonStyle{};
};

// A tooltip that holds one button. Pressing it runs the action and hides the tooltip.
class GenericButtonTooltip : public BaseTooltip {
public:
	Ref<UiButton> button;

	void PresentGenericButtonTooltip(const Vector3& position, const GenericButtonArgs& args);

	void List(Members& m) override;
};

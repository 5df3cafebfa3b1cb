#pragma once

#include "game/ui/tooltips/BaseTooltip.h"

namespace critters {

struct GenericButtonArgs {
	std::string textKey;
	std::function<void()> onButtonClicked;
	UIButtonStyle buttonStyle{};
};

// A tooltip with a single button. A press runs the action and hides the tooltip.
class GenericButtonTooltip : public BaseTooltip {
public:
	Ref<UiButton> button;

	void PresentGenericButtonTooltip(const Vector3& position, const GenericButtonArgs& args);

	void List(Members& m) override;
};

} // namespace critters

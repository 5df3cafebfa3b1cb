#pragma once

#include "game/ui/widgets/LongPressEventTrigger.h"
#include "game/ui/widgets/UiButton.h"

namespace critters {

// The button that buys a larger roster, with a counter of how full it is. A template gives it a button or a press
// trigger, and may leave out the counter.
class IncreaseRosterButtonView : public Component {
public:
	void UpdateCounter(std::int32_t current, std::int32_t max);
	IEventBinder<>& onClick() { return clicked; }
	// Handles a tap. A button without listeners plays no sound.
	void Click();

	void OnCreated() override;
	void List(Members& m) override;

private:
	Ref<LongPressEventTrigger> pressEventTrigger;
	Ref<UiButton> button;
	Ref<Label> counter;
	BindableEvent<> clicked;
};

} // namespace critters

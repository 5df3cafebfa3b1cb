#include "game/ui/cells/IncreaseRosterButtonView.h"

namespace critters {

void IncreaseRosterButtonView::OnCreated() {
	if (pressEventTrigger) pressEventTrigger->onTap().Bind(this, &IncreaseRosterButtonView::Click);
	if (button) button->clicked().Bind(this, &IncreaseRosterButtonView::Click);
}

void IncreaseRosterButtonView::UpdateCounter(std::int32_t current, std::int32_t max) {
	if (counter) counter->SetText(Format("{0}/{1}", current, max));
}

void IncreaseRosterButtonView::Click() {
	if (clicked.handlerCount() == 0) return;
	PlayUISoundEvent::Trigger(UiSound::Click);
	clicked.Trigger();
}

void IncreaseRosterButtonView::List(Members& m) {
	m.Optional("pressEventTrigger", pressEventTrigger).Optional("button", button).Optional("counter", counter);
}

} // namespace critters

#include "game/ui/cells/SelectableSimpleImageCell.h"

#include "game/events/SoundEvents.h"

namespace critters {

void SelectableSimpleImageCell::OnCreated() {
	pressEventTrigger->onTap().Bind(this, &SelectableSimpleImageCell::Click);
}

void SelectableSimpleImageCell::Click() {
	if (cardSelected.handlerCount() == 0) return;
	PlayUISoundEvent::Trigger(UiSound::Click);
	cardSelected.Set(this);
}

void SelectableSimpleImageCell::List(Members& m) {
	SimpleImageCell::List(m);
	m("selectionHighlight", selectionHighlight).Required();
	m("activeSelectionHighlight", activeSelectionHighlight).Required();
	m("pressEventTrigger", pressEventTrigger).Required();
}

} // namespace critters

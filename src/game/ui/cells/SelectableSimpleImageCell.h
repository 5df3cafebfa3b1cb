#pragma once

#include "game/ui/cells/SimpleImageCell.h"
#include "game/ui/widgets/LongPressEventTrigger.h"

namespace critters {

// An image cell that can be selected, for example an avatar. One highlight marks the player's present choice, another
// the item that is in use.
class SelectableSimpleImageCell : public SimpleImageCell {
public:
	void SetSelected(bool selected) { selectionHighlight->SetActive(selected); }
	void SetActiveSelection(bool active) { activeSelectionHighlight->SetActive(active); }

	IEventBinder<Ref<SelectableSimpleImageCell>>& onCardSelected() { return cardSelected; }
	void ClearSelectionHandlers() { cardSelected.Dispose(); }
	// Handles a tap. A cell without listeners plays no sound.
	void Click();

	void OnCreated() override;
	void List(Members& m) override;

private:
	Ref<Object> selectionHighlight;
	Ref<Object> activeSelectionHighlight;
	Ref<LongPressEventTrigger> pressEventTrigger;
	BindableEvent<Ref<SelectableSimpleImageCell>> cardSelected{true};
};

} // namespace critters

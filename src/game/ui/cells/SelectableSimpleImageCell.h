#pragma once

#include "game/ui/cells/SimpleImageCell.h"
#include "game/ui/widgets/LongPressEventTrigger.h"

// An image cell to choose among, as an avatar is: one highlight for what the player points at, one for what is in use.
class SelectableSimpleImageCell : public SimpleImageCell {
public:
	void SetSelected(bool selected) { selectionHighlight->SetActive(selected); }
	void SetActiveSelection(bool active) { activeSelectionHighlight->SetActive(active); }

	IEventBinder<Ref<SelectableSimpleImageCell>>& onCardSelected() { return cardSelected; }
	void ClearSelectionHandlers() { cardSelected.Dispose(); }
	// What a tap does. A cell that nobody listens to makes no sound.
	void Click();

	void OnCreated() override;
	void List(Members& m) override;

private:
	Ref<Object> selectionHighlight;
	Ref<Object> activeSelectionHighlight;
	Ref<LongPressEventTrigger> pressEventTrigger;
	BindableEvent<Ref<SelectableSimpleImageCell>> cardSelected{true};
};

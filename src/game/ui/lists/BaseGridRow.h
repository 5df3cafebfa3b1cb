#pragma once

#include "engine/ui/LayoutGroup.h"
#include "engine/ui/RowView.h"

#include <span>

// A row of a Scroller that shows several items side by side, each in an ItemView.
template<class Item, class ItemView>
class BaseGridRow : public RowView {
public:
	virtual void SetData(std::span<const Item> items) = 0;

	// Left and right.
	void SetPadding(int padding) {
		layoutGroup->padding.left = layoutGroup->padding.right = padding;
		layoutGroup->InvalidateMeasure();
	}

	IEventBinder<Ref<ItemView>>& onViewSlected() { return onViewSlected_; }
	void InvokeOnViewSelected(ItemView& view) { onViewSlected_.Set(&view); }
	void ResetEvents() { onViewSlected_.Dispose(); }

	void List(Members& m) override { m("layoutGroup", layoutGroup).Required(); }

protected:
	Ref<LayoutGroup> layoutGroup;

private:
	BindableEvent<Ref<ItemView>> onViewSlected_{true};
};

#pragma once

#include "velmora/engine/ui/LayoutGroup.h"
#include "velmora/engine/ui/RowView.h"

#include <span>

namespace critters {

// Base of a Scroller row that shows several items side by side, each in an ItemView. Used with a RecyclingGridDelegate.
template<class Item, class ItemView>
class BaseGridRow : public RowView {
public:
	virtual void SetData(std::span<const Item> items) = 0;

	// Sets the left and the right padding.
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

} // namespace critters

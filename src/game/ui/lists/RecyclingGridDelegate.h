#pragma once

#include "game/ui/lists/BaseGridRow.h"
#include "velmora/engine/ui/Scroller.h"

namespace critters {

// The data source of a Scroller that shows items in rows of several columns. RowType derives from BaseGridRow<Item,
// ItemView>. A derived class adds the height of a row.
template<class Item, class RowType, class ItemView>
class RecyclingGridDelegate : public Owned, public IRowSource {
public:
	void SetRowTemplate(RowType& sample) { rowTemplate = &sample; }
	// 0 columns put all items into one row.
	void SetMaxColumnsAndPadding(int columns, int sidePadding) {
		maxColumns = columns;
		padding = sidePadding;
	}

	void ClearData() { rows_.clear(); }
	void AddData(Item item) {
		if (rows_.empty() || std::ssize(rows_.back()) == maxColumns) rows_.emplace_back();
		rows_.back().push_back(std::move(item));
	}
	const std::vector<std::vector<Item>>& rows() const { return rows_; }

	// Raised when the player selects an item, with its view.
	IEventBinder<Ref<ItemView>>& onViewSelected() { return onViewSelected_; }

	int RowCount(Scroller&) override { return static_cast<int>(rows_.size()); }
	RowView& ViewOf(Scroller& scroller, int index) override {
		auto& row = static_cast<RowType&>(scroller.TakeView(*rowTemplate));
		row.SetPadding(std::max(padding, MinPadding));
		row.SetData(rows_[index]);
		// Drops the listener of the row's previous use.
		row.ResetEvents();
		row.onViewSlected().Bind(this, [this](const Ref<ItemView>& view) { onViewSelected_.Set(view); });
		return row;
	}

private:
	static constexpr int MinPadding = 18;

	std::vector<std::vector<Item>> rows_;
	Ref<RowType> rowTemplate;
	int maxColumns = 0;
	int padding = 0;
	BindableEvent<Ref<ItemView>> onViewSelected_{true};
};

} // namespace critters

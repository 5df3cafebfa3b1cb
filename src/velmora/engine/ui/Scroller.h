#pragma once

#include "velmora/engine/ui/RowView.h"
#include "velmora/engine/ui/ScrollView.h"

namespace velmora {

class Scroller;

// The data source (adapter) of a Scroller.
class IRowSource {
public:
	virtual ~IRowSource() = default;
	virtual int RowCount(Scroller& scroller) = 0;
	virtual float RowHeight(Scroller& scroller, int index) = 0;
	// Takes a view from the scroller and fills it.
	virtual RowView& ViewOf(Scroller& scroller, int index) = 0;
};

// A virtualized list of any length: it has views only for the visible rows, and recycles those that scroll out.
class Scroller : public ScrollView {
public:
	float spacing = 0;
	float roomAbove = 0;
	float roomBelow = 0;

	// Shows nothing until it is told to reload.
	void SetSource(std::weak_ptr<IRowSource> source) { source_ = std::move(source); }

	// Asks for everything anew and shows the first row.
	void Reload();
	// Tells the rows on the screen that their data changed.
	void RefreshRows();
	// Puts a row at the top, as far as the list goes. Its view exists when this returns.
	void JumpTo(int index);
	// The view of a row; null while it is not on the screen.
	RowView* ViewAt(int index) const;
	int rowCount() const { return tops.empty() ? 0 : static_cast<int>(tops.size()) - 1; }

	// How far the list is scrolled down.
	float scrollPosition() const;
	void SetScrollPosition(float position);

	// For the source: a recycled view made from this sample, else a new copy of it.
	RowView& TakeView(RowView& sample);

	// When the player begins to drag the list.
	IEventBinder<>& dragBegan() { return dragBegan_; }

	void OnBeginDrag(const Pointer& pointer) override;
	void List(Members& m) override;

protected:
	void Moved() override;
	void DestroyViews();

private:
	int RowAt(float position) const;
	void Present(int index);
	void FreeAll();
	void HideFree();

	std::weak_ptr<IRowSource> source_;
	std::vector<float> tops;  // where each row begins, then where the next one would
	std::vector<Ref<RowView>> shown;
	std::vector<Ref<RowView>> before;  // only while rows change
	std::vector<Ref<RowView>> free;
	int firstShown = 0;
	BindableEvent<> dragBegan_;
};

} // namespace velmora

/*
 * Turns a long list into a table of row tops, which Reload builds once from the source, and looks
 * up in it which rows touch the viewport. When the content moves, Moved compares that range with
 * the shown one, frees the views that left it and has Present ask the source for the new ones.
 * Views thus go back and forth between shown and free. A changed row count or height shows only
 * after another Reload.
 */
#include "velmora/engine/ui/Scroller.h"

#include <algorithm>

namespace velmora {

void Scroller::List(Members& m) {
	ScrollView::List(m);
	m("spacing", spacing)("roomAbove", roomAbove)("roomBelow", roomBelow).Optional("rows", shown);
}

void Scroller::Reload() {
	FreeAll();
	tops.clear();
	const auto source = source_.lock();
	const int count = source ? source->RowCount(*this) : 0;
	float top = roomAbove;
	tops.push_back(top);
	// Each entry adds a height and the spacing: with 10 of room above, spacing 5 and two rows of
	// 100, tops is 10, 115, 220. The content ends at 215, without the last spacing, plus the room
	// below.
	for (int i = 0; i < count; ++i) tops.push_back(top += source->RowHeight(*this, i) + spacing);
	content->SetHeight((count > 0 ? top - spacing : top) + roomBelow);
	Stop();
	SetScrollPosition(0);
	HideFree();
}

void Scroller::RefreshRows() {
	// A copy, so that a row may move the list while it refreshes.
	const auto rows = shown;
	for (const auto& row : rows) {
		if (row) row->RefreshView();
	}
}

void Scroller::JumpTo(int index) {
	if (index < 0 || index >= rowCount()) return;
	SetScrollPosition(tops[index] - roomAbove);
}

RowView* Scroller::ViewAt(int index) const {
	const int row = index - firstShown;
	return row >= 0 && row < static_cast<int>(shown.size()) ? shown[row].get() : nullptr;
}

float Scroller::scrollPosition() const {
	const Rectangle* view = viewport();
	if (!view) return 0;
	return content->object().transform().position().y + content->area().top() - view->area().top();
}

void Scroller::SetScrollPosition(float position) {
	MoveBy({0, position - scrollPosition()});
	TellIfMoved();
}

int Scroller::RowAt(float position) const {
	// With tops 10, 115, 220, position 115 gives row 1 and 112, in the spacing, still row 0. The
	// clamp turns 5 into row 0 and 230 into row 1.
	const auto after = std::upper_bound(tops.begin(), tops.end(), position);
	return std::clamp(static_cast<int>(after - tops.begin()) - 1, 0, std::max(rowCount() - 1, 0));
}

void Scroller::Moved() {
	const Rectangle* view = viewport();
	if (!view || rowCount() == 0) return;
	const float top = scrollPosition();
	const int first = RowAt(top);
	const int end = RowAt(top + view->height()) + 1;
	if (first == firstShown && end - first == static_cast<int>(shown.size())) return;

	before.swap(shown);
	shown.assign(end - first, nullptr);
	// Views that left the range are freed before new rows are presented, so that TakeView can
	// reuse them at once.
	for (int i = 0; i < static_cast<int>(before.size()); ++i) {
		const int index = firstShown + i;
		if (index >= first && index < end)
			shown[index - first] = before[i];
		else if (before[i])
			free.push_back(before[i]);
	}
	before.clear();
	firstShown = first;
	for (int index = first; index < end; ++index) {
		if (!ViewAt(index)) Present(index);
	}
	// Hidden last, so that a view reused in this pass is not switched off and on.
	HideFree();
}

void Scroller::HideFree() {
	std::erase_if(free, [](const Ref<RowView>& row) { return !row; });
	for (const auto& row : free) {
		row->dataIndex_ = -1;
		row->object().SetActive(false);
	}
}

void Scroller::Present(int index) {
	const auto source = source_.lock();
	if (!source) return;
	RowView& row = source->ViewOf(*this, index);
	row.dataIndex_ = index;
	shown[index - firstShown] = &row;
	Rectangle* rectangle = row.object().transform().rectangle();
	if (!rectangle) return;
	rectangle->SetAnchors({0, 1}, {1, 1});
	rectangle->SetPivot({0.5f, 1});
	// Both edges count down from the content's top: in the example above, row 0 reaches from 10 to
	// 110.
	rectangle->SetInsets({0, spacing - tops[index + 1]}, {0, -tops[index]});
}

void Scroller::FreeAll() {
	for (const auto& row : shown) {
		if (row) free.push_back(row);
	}
	shown.clear();
	firstShown = 0;
}

void Scroller::DestroyViews() {
	FreeAll();
	for (const auto& row : std::exchange(free, {})) {
		if (row) row->object().Destroy();
	}
}

RowView& Scroller::TakeView(RowView& sample) {
	const auto found = std::find_if(
		free.begin(), free.end(), [&](const Ref<RowView>& row) { return row && row->sample.get() == &sample; });
	if (found != free.end()) {
		RowView& row = **found;
		free.erase(found);
		row.object().SetActive(true);
		return row;
	}
	Object& copy = sample.object().Copy(&content->object());
	copy.SetActive(true);
	RowView& row = *copy.Find<RowView>();
	row.sample = &sample;
	return row;
}

void Scroller::OnBeginDrag(const Pointer& pointer) {
	ScrollView::OnBeginDrag(pointer);
	dragBegan_.Trigger();
}

} // namespace velmora

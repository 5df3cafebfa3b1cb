#pragma once

#include "velmora/platform/html/boxes/CssBox.h"
#include "velmora/platform/html/drawing/RControl.h"

#include <limits>

namespace velmora::Html {

class ContextMenuHandler;
class HtmlContainerInt;

// The selected part of a word. Each end is given by the text before it; if missing, the selection extends beyond the
// word on that side.
struct SelectedSpan {
	std::optional<TextFit> start;
	std::optional<TextFit> end;
};

// Handles text selection: mouse dragging, double clicks, copying, drag and drop, and the matching cursors. There is no
// list of selected words. Instead, each selected word points to this handler; only the first and last word can be
// partly selected. Locations are in the tree's coordinates.
class SelectionHandler final : public IDisposable {
public:
	SelectionHandler(CssBox& root, HtmlContainerInt& container);

	void HandleMouseDown(RControl& control, RPoint location, bool isInContainer);
	void HandleMouseMove(RControl& control, RPoint location);
	// Returns true when this was not a click, but the end of a drag or long press.
	bool HandleMouseUp(RControl& control, bool isLeftButton);
	void HandleMouseLeave(RControl& control);

	void SelectWord(RControl& control, RPoint location);
	void SelectAll(RControl& control);
	void ClearSelection();

	SelectedSpan SpanOf(const CssRect& word) const;
	// Empty while selection is disabled.
	std::optional<std::string> GetSelectedText() const;
	std::optional<std::string> GetSelectedHtml() const;
	void CopySelectedHtml();

	// Closes the context menu.
	void Dispose() override;

private:
	// One end of the selection.
	struct Caret {
		const CssRect* word = nullptr;
		std::optional<TextFit> inside = {}; // empty: the whole word

		int index() const { return inside ? inside->length : -1; }
		bool operator==(const Caret& other) const { return word == other.word && index() == other.index(); }
	};

	void HandleSelection(RControl& control, RPoint location, bool allowsPartial);
	bool IsEmptyDrag(RPoint location) const;
	bool IsBackward() const;
	void MarkWords(const CssRect* first, const CssRect* last);
	void MarkAll(const SelectionHandler* selection);
	void ClearAndInvalidate(RControl& control);
	void StartDragDrop(RControl& control);
	void UpdateCursor(RControl& control, RPoint location);
	bool IsInSelectedSpan(const CssRect& word, RPoint location) const;
	double SecondsSincePress() const;

	CssBox& root;
	HtmlContainerInt& container;
	const std::shared_ptr<ContextMenuHandler> contextMenuHandler;

	RPoint startPoint;
	Caret anchor; // where the drag started
	Caret focus; // where the drag is now
	bool isBackward = false;
	std::any dragDropData;

	double lastMouseDown = -std::numeric_limits<double>::infinity();
	bool isInSelection = false;
	bool isDoubleClickSelect = false;
	bool isMouseDownInControl = false;
	bool isMouseDownOnSelectedWord = false;
	bool isCursorChanged = false;
};

} // namespace velmora::Html

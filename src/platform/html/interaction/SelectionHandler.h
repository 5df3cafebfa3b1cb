#pragma once

#include "platform/html/boxes/CssBox.h"
#include "platform/html/drawing/RControl.h"

namespace Velmora::Html {

class ContextMenuHandler;
class HtmlContainerInt;

// Where the selection begins and ends inside one word, each as the text before that place. Without one, it runs on.
struct SelectedSpan {
	std::optional<TextFit> start;
	std::optional<TextFit> end;
};

// Text selection in one page: pressing, dragging, double clicks, copying, drag and drop, and the cursor that goes with
// them. The selection is no list: each selected word points to this handler, and only the first and the last may be
// selected in part. Locations are in the tree's coordinates.
class SelectionHandler final : public IDisposable {
public:
	SelectionHandler(CssBox& root, HtmlContainerInt& container);

	void HandleMouseDown(RControl& control, RPoint location, bool isInContainer);
	void HandleMouseMove(RControl& control, RPoint location);
	// True when the release is no click: it ends a drag, or a long press.
	bool HandleMouseUp(RControl& control, bool isLeftButton);
	void HandleMouseLeave(RControl& control);

	void SelectWord(RControl& control, RPoint location);
	void SelectAll(RControl& control);
	void ClearSelection();

	SelectedSpan SpanOf(const CssRect& word) const;
	// Nothing while selection is disabled.
	std::optional<std::string> GetSelectedText() const;
	std::optional<std::string> GetSelectedHtml() const;
	void CopySelectedHtml();

	// Closes the context menu.
	void Dispose() override;

private:
	// One end of the selection.
	struct Caret {
		const CssRect* word = nullptr;
		std::optional<TextFit> inside = {}; // none: the whole word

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
	Caret anchor; // where the drag began
	Caret focus;  // where it is now
	bool isBackward = false;
	std::any dragDropData;

	double lastMouseDown = -std::numeric_limits<double>::infinity();
	bool isInSelection = false;
	bool isDoubleClickSelect = false;
	bool isMouseDownInControl = false;
	bool isMouseDownOnSelectedWord = false;
	bool isCursorChanged = false;
};

} // namespace Velmora::Html

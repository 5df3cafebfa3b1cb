/*
 * Turns mouse presses, moves and releases into a text selection, a drag of the selected content, a
 * context menu or a cursor change. A press records its time and whether it hit a selected word;
 * later moves and the release decide from that. Selected words point to this handler, while
 * `anchor` and `focus` hold the ends of the selection and are empty after SelectAll. SpanOf
 * combines the ends with the direction for the code that extracts text.
 */
#include "velmora/platform/html/interaction/SelectionHandler.h"

#include "velmora/base/time/SystemClock.h"
#include "velmora/platform/html/HtmlContainerInt.h"
#include "velmora/platform/html/dom/DomUtils.h"
#include "velmora/platform/html/drawing/RAdapter.h"
#include "velmora/platform/html/interaction/ContextMenuHandler.h"
#include "velmora/platform/html/interaction/HitTest.h"
#include "velmora/platform/html/interaction/SelectedText.h"

namespace velmora::Html {

namespace {

constexpr double DoubleClickSeconds = 0.4;
constexpr double DragDropDelaySeconds = 0.2;
constexpr double LongestClickSeconds = 1;
// Smaller movements do not count as dragging.
constexpr RSize DragThreshold{1, 5};

// Null between two words.
const CssRect* WordNear(const CssBox& root, RPoint location) {
	const CssLineBox* line = HitTest::GetCssLineBox(root, location);
	if (!line || line->words().empty()) return nullptr;
	if (const CssRect* word = HitTest::GetCssBoxWord(*line, location)) return word;
	const CssRect* first = line->words().front();
	const CssRect* last = line->words().back();
	if (location.y > line->lineBottom()) return last;
	if (location.x < first->rectangle.x) return first;
	return location.x > last->rectangle.right() ? last : nullptr;
}

// The end of a selection includes a character slightly earlier than its start does.
std::optional<TextFit> PlaceInWord(RControl& control, const CssRect& word, RPoint location, bool isEnd) {
	// No place means the word is selected whole, as an image cannot be split.
	if (word.isImage) return std::nullopt;
	const double x = location.x - word.rectangle.x;
	if (x > word.rectangle.width - word.ownerBox->actualWordSpacing() || location.y > word.line->lineBottom()) {
		return TextFit{static_cast<int>(word.text.size()), word.rectangle.width};
	}
	if (x <= 0) return TextFit();
	const RFont& font = word.ownerBox->actualFont();
	// With x = 20 and a left padding of 2, a start measures up to 20 and an end up to 23.
	return control.MeasureString(word.text, font, x + (isEnd ? 1.5 * font.leftPadding() : 0));
}

} // namespace

SelectionHandler::SelectionHandler(CssBox& root, HtmlContainerInt& container)
	: root(root), container(container), contextMenuHandler(std::make_shared<ContextMenuHandler>(*this, container)) {}

void SelectionHandler::HandleMouseDown(RControl& control, RPoint location, bool isInContainer) {
	if (!isInContainer) return ClearAndInvalidate(control);
	isMouseDownInControl = true;
	// Must precede the update of lastMouseDown, or the elapsed time would be about zero and any
	// press would pass for a double click.
	isDoubleClickSelect = SecondsSincePress() < DoubleClickSeconds;
	lastMouseDown = SystemClock::Current().runningTime();
	isMouseDownOnSelectedWord = false;

	const CssRect* word = HitTest::GetCssBoxWord(root, location);
	if (container.isSelectionEnabled && control.leftMouseButton()) {
		isMouseDownOnSelectedWord = word && word->isSelected();
	} else if (!control.rightMouseButton()) {
		return;
	} else if (container.isContextMenuEnabled) {
		contextMenuHandler->ShowContextMenu(control, word, HitTest::GetLinkBox(root, location));
	}
	// A press on a selected word keeps the selection, since it may begin a drag or open a menu to
	// copy it.
	if (!word || !word->isSelected()) ClearAndInvalidate(control);
}

void SelectionHandler::HandleMouseMove(RControl& control, RPoint location) {
	const bool isDragging = container.isSelectionEnabled && isMouseDownInControl && control.leftMouseButton();
	if (!isDragging) return UpdateCursor(control, location);
	if (isMouseDownOnSelectedWord) {
		// Moves within the first 0.2 seconds are ignored, so a slightly shaky click does not start
		// a drag.
		if (SecondsSincePress() > DragDropDelaySeconds) StartDragDrop(control);
		return;
	}
	HandleSelection(control, location, !isDoubleClickSelect);
	// HandleSelection has reset `focus` if the drag was empty, so this becomes false then.
	isInSelection = anchor.word && focus.word && anchor != focus;
}

bool SelectionHandler::HandleMouseUp(RControl& control, bool isLeftButton) {
	isMouseDownInControl = false;
	bool hasDragged = false;
	if (container.isSelectionEnabled) {
		hasDragged = std::exchange(isInSelection, false);
		// The press on a selected word left the selection in place, so the clearing is made up for
		// here.
		if (std::exchange(isMouseDownOnSelectedWord, false) && isLeftButton && !hasDragged) ClearAndInvalidate(control);
	}
	return hasDragged || SecondsSincePress() > LongestClickSeconds;
}

void SelectionHandler::HandleMouseLeave(RControl& control) {
	if (std::exchange(isCursorChanged, false)) control.SetCursorDefault();
}

void SelectionHandler::SelectWord(RControl& control, RPoint location) {
	CssRect* word = container.isSelectionEnabled ? HitTest::GetCssBoxWord(root, location) : nullptr;
	if (!word) return;
	word->selection = this;
	startPoint = location;
	// Without a place inside, both ends cover the whole word. HandleSelection keeps an anchor that
	// is set, so a drag can extend from here.
	anchor = focus = {word};
	control.Invalidate();
}

void SelectionHandler::SelectAll(RControl& control) {
	if (!container.isSelectionEnabled) return;
	ClearSelection();
	MarkAll(this);
	control.Invalidate();
}

void SelectionHandler::ClearSelection() {
	// The drag data was built from the old selection and must not outlive it.
	dragDropData.reset();
	MarkAll(nullptr);
	startPoint = {};
	anchor = focus = {};
}

// Swaps the ends of a backward selection, so the first is earlier in the text. An absent value
// means no limit on that side: words between the ends get none and are taken whole.
SelectedSpan SelectionHandler::SpanOf(const CssRect& word) const {
	const Caret& first = isBackward ? focus : anchor;
	const Caret& last = isBackward ? anchor : focus;
	return {first.word == &word ? first.inside : std::nullopt, last.word == &word ? last.inside : std::nullopt};
}

std::optional<std::string> SelectionHandler::GetSelectedText() const {
	if (!container.isSelectionEnabled) return std::nullopt;
	return GetSelectedPlainText(root);
}

std::optional<std::string> SelectionHandler::GetSelectedHtml() const {
	if (!container.isSelectionEnabled) return std::nullopt;
	return HtmlWriter(container, HtmlGenerationStyle::Inline).GenerateHtml(root, true);
}

void SelectionHandler::CopySelectedHtml() {
	const std::string text = GetSelectedText().value_or("");
	// Both getters test the same flag, so text that is not empty implies that the HTML has a
	// value.
	if (!text.empty()) container.adapter().SetToClipboard(*GetSelectedHtml(), text);
}

void SelectionHandler::Dispose() { contextMenuHandler->Dispose(); }

void SelectionHandler::HandleSelection(RControl& control, RPoint location, bool allowsPartial) {
	const CssRect* word = WordNear(root, location);
	if (!word) return;
	const auto caret = [&](bool isEnd) {
		return Caret{word, allowsPartial ? PlaceInWord(control, *word, location, isEnd) : std::nullopt};
	};
	if (!anchor.word) {
		startPoint = location;
		anchor = caret(false);
	}
	focus = caret(true);

	// Keeps the anchor, so the drag can still grow into a selection. Whole-word selection skips
	// this, since there equal ends mean one selected word.
	if (allowsPartial && IsEmptyDrag(location)) {
		focus = {};
		MarkAll(nullptr);
	} else {
		isBackward = IsBackward();
		MarkWords(anchor.word, focus.word);
	}
	isCursorChanged = true;
	control.SetCursorIBeam();
	control.Invalidate();
}

bool SelectionHandler::IsEmptyDrag(RPoint location) const {
	// With differing ends, a move of 1 across and 4 down is still empty; 2 across or 5 down is
	// not.
	return anchor == focus ||
		(std::abs(location.x - startPoint.x) <= DragThreshold.width &&
			std::abs(location.y - startPoint.y) < DragThreshold.height);
}

bool SelectionHandler::IsBackward() const {
	if (anchor.word == focus.word) return focus.index() < anchor.index();
	if (anchor.word->line == focus.word->line) return anchor.word->rectangle.x > focus.word->rectangle.x;
	// On different lines, the anchor must start at or below the bottom of the focus: 40 against 10
	// + 20 is backward.
	return anchor.word->rectangle.y >= focus.word->rectangle.bottom();
}

// Marks both words and everything between them in document order. The arguments may be in reverse order.
void SelectionHandler::MarkWords(const CssRect* first, const CssRect* last) {
	int endsPassed = 0;
	DomUtils::ForEachBox(root, [&](CssBox& box) {
		for (CssRect& word : box.words()) {
			// For words A B C D with ends D and B, B raises the count to 1, which marks C, and D
			// raises it to 2, which ends the marking. One word as both ends raises it from 0 to 2
			// at once, so nothing after it is marked.
			const int endsHere = (&word == first) + (&word == last);
			word.selection = endsHere > 0 || endsPassed == 1 ? this : nullptr;
			endsPassed += endsHere;
		}
	});
}

void SelectionHandler::MarkAll(const SelectionHandler* selection) {
	DomUtils::ForEachBox(root, [&](CssBox& box) {
		for (CssRect& word : box.words()) word.selection = selection;
	});
}

void SelectionHandler::ClearAndInvalidate(RControl& control) {
	ClearSelection();
	control.Invalidate();
}

void SelectionHandler::StartDragDrop(RControl& control) {
	// Built once and then reused, as later moves of the same press can come here again.
	if (!dragDropData.has_value())
		dragDropData = control.adapter().GetClipboardDataObject(*GetSelectedHtml(), *GetSelectedText());
	control.DoDragDropCopy(dragDropData);
}

void SelectionHandler::UpdateCursor(RControl& control, RPoint location) {
	if (HitTest::GetLinkBox(root, location)) {
		isCursorChanged = true;
		return control.SetCursorHand();
	}
	if (!container.isSelectionEnabled) return HandleMouseLeave(control);
	const CssRect* word = HitTest::GetCssBoxWord(root, location);
	// Selected text gets the default cursor, because pressing there drags it instead of selecting.
	isCursorChanged = word && !word->isImage && !IsInSelectedSpan(*word, location);
	isCursorChanged ? control.SetCursorIBeam() : control.SetCursorDefault();
}

bool SelectionHandler::IsInSelectedSpan(const CssRect& word, RPoint location) const {
	const auto [start, end] = SpanOf(word);
	const double x = location.x - word.rectangle.x;
	return word.isSelected() && (!start || x >= start->width) && (!end || x <= end->width);
}

double SelectionHandler::SecondsSincePress() const { return SystemClock::Current().runningTime() - lastMouseDown; }

} // namespace velmora::Html

/*
 * Flows the inline content of a block into lines. A depth-first walk moves one cursor through the
 * nested boxes and places their words, breaking to a new line when a word does not fit. The extent
 * reached so far gives the top of the next line and, at the end, the block's edges. Lines are
 * finished only after the whole walk, because the side insets of a box depend on the first and
 * last line it appears on.
 */
#include "velmora/platform/html/layout/CssLayoutEngine.h"

#include "velmora/platform/html/dom/DomUtils.h"
#include "velmora/platform/html/layout/BoxLayout.h"
#include "velmora/platform/html/layout/LineAlignment.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

namespace {

constexpr std::size_t StepsPerArea = 10;

double SpacingOf(const CssBox& box, Border side) { return box.actualMargin(side) + box.inset(side); }

// Compares addresses, so the word must be the element in the box's own list and not a copy.
bool IsFirstWordOf(const CssBox& box, const CssRect& word) { return &box.words().front() == &word; }

// Words point to their line without owning it, so these pointers are reset before the block
// releases its lines.
void DropLines(CssBox& block) {
	for (const auto& line : block.layout().lineBoxes) {
		for (CssRect* word : line->words()) word->line = nullptr;
	}
	block.layout().lineBoxes.clear();
}

RRect BoundsOf(CssLineBox::Run run, const CssLineBox& line) {
	const CssRect& first = run.front();
	RRect bounds = first.rectangle;
	// If the first word of a box was wrapped, the left spacing of the box moved to the new line with it.
	const bool isWrapped = first.ownerBox->indexInParent() == 0 && IsFirstWordOf(*first.ownerBox, first) &&
		first.indexInLine == 0 && !line.isFirstLine() && !first.isLineBreak() &&
		first.ownerBox->parentBox() != &line.ownerBox;
	if (isWrapped) {
		// Takes back the parent spacing that BreakBefore added to the cursor: a word at 30 with a
		// spacing of 10 gives bounds starting at 20. The two conditions must stay in step.
		const double left = bounds.x - SpacingOf(*first.ownerBox->parentBox(), Border::Left);
		bounds = RRect::FromLTRB(left, bounds.y, bounds.right(), bounds.bottom());
	}
	for (const CssRect& word : run.subspan(1)) bounds = RRect::Union(bounds, word.rectangle);
	return bounds;
}

} // namespace

// Only the first line is indented; later ones start at startX. The members depend on their order
// of declaration, since cursor reads startX and maxBottom reads cursor.
CssLayoutEngine::CssLayoutEngine(BoxLayout& pass, CssBox& block)
	: pass(pass),
	  block(block),
	  startX(block.clientLeft()),
	  limitRight(block.clientRight()),
	  cursor{startX + block.actualTextIndent(), block.clientTop()},
	  maxRight(startX),
	  maxBottom(cursor.y) {}

void CssLayoutEngine::CreateLineBoxes(BoxLayout& pass, CssBox& block) {
	DropLines(block);
	CssLayoutEngine flow(pass, block);
	// FlowBox records the current line right away, so one must exist before it runs.
	flow.StartLine();
	flow.FlowBox(block);

	// An open width shrinks to the widest line: with maxRight at 240 and a right inset of 10, the
	// edge is at 250.
	if (block.actualRight() >= UnboundedWidth) block.SetActualRight(flow.maxRight + block.inset(Border::Right));
	for (const auto& line : block.layout().lineBoxes) flow.FinishLine(*line);
	block.SetActualBottom(flow.maxBottom + block.inset(Border::Bottom));
	if (block[CssProperty::Overflow] == "hidden" && !IsAnyOf(block[CssProperty::Height], {"", "auto"})) {
		block.size.height = std::min(block.size.height, block.actualHeight());
	}
}

void CssLayoutEngine::FlowBox(CssBox& box) {
	const RPoint start = cursor;
	// An absolute box must not widen the block or push the content after it, so the extent and the
	// x position are restored once its content is placed.
	const RPoint extentBefore{maxRight, maxBottom};
	box.layout().firstHostingLineBox = line;
	for (const auto& child : box.boxes()) FlowChild(*child);
	ReserveSpecifiedSize(box, start);

	// A text node without words is white space between two inline boxes.
	if (box.text() && box.isInline()) cursor.x += box.actualWordSpacing();
	if (box.position() == "absolute") {
		cursor.x = start.x;
		maxRight = extentBefore.x;
		maxBottom = extentBefore.y;
		AdjustAbsolutePosition(box, {});
	}
	box.layout().lastHostingLineBox = line;
}

void CssLayoutEngine::FlowChild(CssBox& child) {
	pass.budget.Spend(StepsPerArea + child.words().size());
	// Boxes out of the flow take up no spacing at the cursor.
	const double leftSpacing = child.isOutOfFlow() ? 0 : SpacingOf(child, Border::Left);
	const double rightSpacing = child.isOutOfFlow() ? 0 : SpacingOf(child, Border::Right);
	child.layout().rectangles.clear();
	pass.MeasureWordsSize(child);

	cursor.x += leftSpacing;
	if (child.words().empty())
		FlowBox(child);
	else
		FlowWords(child, leftSpacing, rightSpacing);
	cursor.x += rightSpacing;
}

void CssLayoutEngine::FlowWords(CssBox& run, double leftSpacing, double rightSpacing) {
	const CssBox& parent = *run.parentBox();
	const std::string_view whiteSpace = run[CssProperty::WhiteSpace];
	const bool wraps = whiteSpace != "nowrap" && whiteSpace != "pre";
	const bool breaksPages = !parent.isFixed();

	// Text that must not wrap moves to the next line as a whole.
	bool movesWhole = false;
	// At the start of a line, moving the text would gain nothing, so it stays and may overflow.
	if (whiteSpace == "nowrap" && cursor.x > startX) {
		double right = cursor.x;
		for (const CssRect& word : run.words()) right += word.fullWidth();
		movesWhole = right > limitRight;
	}
	if (DomUtils::IsBoxHasWhitespace(run, pass.budget)) cursor.x += parent.actualWordSpacing();

	for (CssRect& word : run.words()) {
		// Done before a possible break, because the next line starts at maxBottom. Thus a line is
		// at least as high as the line height, even if it holds nothing but a line break.
		maxBottom = std::max(maxBottom, cursor.y + parent.actualLineHeight());
		// With a limit of 200, a cursor at 170, a word 28 wide and a right spacing of 5, the sum
		// 203 forces a break. In "pre-wrap" text, spaces may extend beyond the limit.
		const bool overflows = wraps && cursor.x + word.rectangle.width + rightSpacing > limitRight &&
			(whiteSpace != "pre-wrap" || !word.isSpaces());
		// The exchange clears the flag, so only the first word of the text causes the move.
		if (std::exchange(movesWhole, false) || overflows || word.isLineBreak()) BreakBefore(word, leftSpacing);
		Place(word, breaksPages);
		if (run.position() == "absolute") {
			word.rectangle = word.rectangle.Offset(
				{parent.actualMargin(Border::Left), parent.actualMargin(Border::Top)});
		}
	}
}

void CssLayoutEngine::BreakBefore(const CssRect& word, double leftSpacing) {
	const CssBox& run = *word.ownerBox;
	const CssBox& parent = *run.parentBox();
	const bool isFirstWord = IsFirstWordOf(run, word);
	// Starting below the lowest word so far keeps lines from overlapping, also after a tall image
	// or a word moved to the next page.
	cursor = {startX, maxBottom};
	// startX already includes the block's own spacing.
	const bool repeatsParentSpacing = &parent != &block && run.indexInParent() == 0 && !word.isLineBreak() &&
		(isFirstWord || parent.parentBox()->isBlock());
	if (repeatsParentSpacing) cursor.x += SpacingOf(parent, Border::Left);
	// FlowChild added this spacing on the previous line, where the first word no longer stands.
	if (isFirstWord) cursor.x += leftSpacing;
	StartLine();
}

void CssLayoutEngine::Place(CssRect& word, bool breaksPages) {
	line->ReportExistanceOf(word);
	word.rectangle = RRect::At(cursor, word.rectangle.size());
	// Only the word moves to the next page, not the cursor. Later words of the line are checked on
	// their own, and the next line follows through maxBottom.
	if (breaksPages) word.rectangle.y += pass.BreakPage(word.rectangle).value_or(0);
	cursor.x += word.fullWidth();
	maxRight = std::max(maxRight, word.rectangle.right());
	maxBottom = std::max(maxBottom, word.rectangle.bottom());
}

void CssLayoutEngine::ReserveSpecifiedSize(CssBox& box, RPoint start) {
	maxBottom = std::max(maxBottom, start.y + box.actualHeight());
	const double used = cursor.x - start.x;
	// The used width is negative if the content wrapped to a position left of the start. Otherwise
	// a box starting at 50 with content up to 80 and a width of 100 moves the cursor to 150.
	if (!box.isInline() || used < 0 || used >= box.actualWidth()) return;
	cursor.x = start.x + box.actualWidth();
	// This rectangle is entered before the line is finished, and UpdateRectangle later extends it
	// instead of replacing it.
	line->rectangles.Set(&box, {RRect::At(start, {box.actualWidth(), box.actualHeight()})});
}

void CssLayoutEngine::AdjustAbsolutePosition(CssBox& box, RPoint offset) {
	pass.budget.Spend(1 + box.words().size());
	// The margins add up on the way down, so a word moves by those of the boxes around it within
	// the absolute box as well.
	offset = offset + RSize{box.actualMargin(Border::Left), box.actualMargin(Border::Top)};
	for (CssRect& word : box.words()) word.rectangle = word.rectangle.Offset(offset);
	if (!box.words().empty()) return;
	for (const auto& child : box.boxes()) AdjustAbsolutePosition(*child, offset);
}

void CssLayoutEngine::StartLine() {
	pass.budget.Spend(StepsPerArea);
	line = block.layout().lineBoxes.emplace_back(std::make_shared<CssLineBox>(block)).get();
}

// The order matters. The rectangles are computed from the word positions, so horizontal shifts
// come first, and the boxes receive copies of the rectangles, so handing them out comes last.
void CssLayoutEngine::FinishLine(CssLineBox& finished) {
	LineAlignment::ApplyHorizontalAlignment(finished);
	LineAlignment::ApplyRightToLeft(finished);
	for (const CssLineBox::Run run : finished.runs()) {
		// Charges the budget for the nesting depth, since UpdateRectangle climbs the same chain of
		// parents for each run.
		for (const CssBox* box = run.front().ownerBox; box != &block; box = box->parentBox())
			pass.budget.Spend(StepsPerArea);
		finished.UpdateRectangle(run, BoundsOf(run, finished));
	}
	LineAlignment::ApplyVerticalAlignment(finished);
	finished.AssignRectanglesToBoxes();
}

} // namespace velmora::Html

/*
 * Lays out a box tree in one recursive pass. Widths and positions go down the tree: a block takes
 * its width from its containing block and its top from the sibling before it, so siblings must be
 * laid out in document order. Bottom edges come back up once the content is laid out, and so do
 * right edges where the width is still open. Block children are laid out through the guarded entry
 * point again, while inline content and tables go to their own engines, which share this pass and
 * its budget. At the end of a box, the container's total size grows to include it.
 */
#include "velmora/platform/html/layout/BoxLayout.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/platform/html/HtmlContainerInt.h"
#include "velmora/platform/html/boxes/SpecialBoxes.h"
#include "velmora/platform/html/dom/DomUtils.h"
#include "velmora/platform/html/drawing/RGraphics.h"
#include "velmora/platform/html/layout/CssLayoutEngine.h"
#include "velmora/platform/html/layout/CssLayoutEngineTable.h"
#include "velmora/platform/html/layout/ImageSize.h"
#include "velmora/platform/html/layout/IntrinsicWidths.h"
#include "velmora/platform/html/loading/BoxImages.h"
#include "velmora/platform/html/text/ListNumbering.h"

namespace velmora::Html {

namespace {

constexpr std::size_t StepsPerBox = 20;
// Paddings and margins below this count as absent when margins collapse.
constexpr double Negligible = 0.1;
constexpr float RuleMarginInEms = 1.1f;
// With an unlimited root, the available width is far above this, and the rule then falls back to
// its minimum width.
constexpr double WidestRule = 9999;
constexpr double MarkerGap = 5;

double SpecifiedWidthOr(const CssBox& box, double available) {
	const std::string_view width = box[CssProperty::Width];
	return width.empty() || width == "auto" ? available : box.ResolveLength(width, available);
}

bool HasVerticalPadding(const CssBox& box) {
	return box.actualPadding(Border::Top) >= Negligible || box.actualPadding(Border::Bottom) >= Negligible;
}

// Returns the gap above the box. Next to a sibling it is the larger of the two margins, so 20 and
// 12 give 20, not 32. A first child adds only what exceeds the gap its parent already has: with a
// parent margin of 10, a child margin of 16 adds 6. This requires that neither box has vertical
// padding.
double MarginTopCollapse(CssBox& box, const CssBox* previous) {
	double margin = box.actualMargin(Border::Top);
	const CssBox* parent = box.parentBox();
	if (previous) {
		// The gap is stored because it can exceed the box's own margin. The first child of this
		// box then compares its margin with the gap really used.
		margin = box.collapsedMarginTop = std::max(previous->actualMargin(Border::Bottom), margin);
	} else if (parent && !HasVerticalPadding(box) && !HasVerticalPadding(*parent)) {
		margin = std::max(0.0, margin - std::max(parent->actualMargin(Border::Top), parent->collapsedMarginTop));
	}
	return margin < Negligible && box.IsElement("hr") ? box.GetEmHeight() * RuleMarginInEms : margin;
}

// The bottom edge of a box with children. Margins at its end are included only if it is the last child.
double MarginBottomCollapse(const CssBox& box) {
	// Needs at least one child.
	const CssBox& last = *box.boxes().back();
	const CssBox* parent = box.parentBox();
	double margin = 0;
	// If the height is "auto", the larger of the two bottom margins counts. A last child ending at
	// 100 with margin 12, in a box with margin 8 and bottom inset 2, gives 114.
	if (parent && parent->boxes().back().get() == &box && parent->actualMargin(Border::Bottom) < Negligible) {
		margin = last.actualMargin(Border::Bottom);
		if (box[CssProperty::Height] == "auto") margin = std::max(box.actualMargin(Border::Bottom), margin);
	}
	// A bottom edge that is already further down is kept.
	return std::max(box.actualBottom(), last.actualBottom() + margin + box.inset(Border::Bottom));
}

// A box without a definite width shrinks to fit its children.
double CalculateActualRight(const CssBox& box) {
	// A right edge beyond the limit comes from the unlimited root width and says nothing about the
	// content. If the widest child ends at 200 and has a right margin of 10, the result is 210
	// plus the box's own inset and margin.
	if (box.actualRight() <= UnboundedWidth) return box.actualRight();
	double right = 0;
	for (const auto& child : box.boxes())
		right = std::max(right, child->actualRight() + child->actualMargin(Border::Right));
	return right + box.inset(Border::Right) + box.actualMargin(Border::Right);
}

// The margins around the box, up to the root. They matter only while the width of the box or its
// parent is open; otherwise the result is 0.
double GetWidthMarginDeep(const CssBox& box) {
	const CssBox* parent = box.parentBox();
	if (box.size.width <= UnboundedWidth && (!parent || parent->size.width <= UnboundedWidth)) return 0;
	double margins = 0;
	for (const CssBox* each = &box; each; each = each->parentBox()) margins += each->horizontalMargins();
	return margins;
}

// The previous item already has its number, since items are laid out in order.
int GetIndexForList(const CssBox& item) {
	// The item must have a parent.
	const CssBox& list = *item.parentBox();
	const bool isReversed = !list.GetAttribute("reversed").empty();
	const auto isItem = [](const auto& box) { return box->display() == "list-item"; };
	// Siblings that are not list items are skipped, so they neither use up a number nor restart
	// the count.
	for (std::size_t index = item.indexInParent(); index-- > 0;) {
		if (isItem(list.boxes()[index])) return list.boxes()[index]->layout().listNumber + (isReversed ? -1 : 1);
	}
	// A reversed list of three items starts at 3 and counts down to 1. The "start" attribute takes
	// precedence over this default.
	std::int32_t first = isReversed ? static_cast<int>(std::ranges::count_if(list.boxes(), isItem)) : 1;
	TryParse(list.GetAttribute("start"), first);
	return first;
}

} // namespace

void BoxLayout::PerformLayout(CssBox& box) {
	budget.Spend(StepsPerBox);
	// Children come back through this guard, so a failure in one child does not keep its siblings
	// from being laid out.
	container.Guard(HtmlRenderErrorType::Layout, "Exception in box layout", [&] { PerformLayoutImp(box); });
}

void BoxLayout::PerformLayoutImp(CssBox& box) {
	if (dynamic_cast<CssBoxHr*>(&box)) return LayOutRule(box);
	if (box.display() != "none") {
		// Finished lines append their rectangles to the box, so those of an earlier pass must go
		// first.
		box.layout().rectangles.clear();
		MeasureWordsSize(box);
	}

	if (box.isBlockContainer() || box.display() == "inline-table") {
		// Tables determine their own size as well as the size and position of their cells.
		const bool isCell = box.display() == "table-cell";
		// Cells skip both steps because the table engine has set their location and width just
		// before.
		if (!isCell && box.display() != "table") SizeBlock(box);
		if (!isCell && box.position() != "fixed") PlaceBelowPrevious(box);
		LayOutContent(box);
	} else if (const CssBox* previous = DomUtils::GetPreviousSibling(box, budget)) {
		// Such a box takes no space of its own. It passes on the bottom edge of its predecessor,
		// so that a block after it can continue from there.
		if (box.location() == RPoint()) box.SetLocation(previous->location());
		box.SetActualBottom(previous->actualBottom());
	}

	// The result of actualHeight() is a minimum here; taller content keeps its height.
	box.size.height = std::max(box.size.height, box.actualHeight());
	if (box.display() == "list-item") CreateListItemBox(box);
	if (!box.isFixed()) GrowActualSize(box);
}

void BoxLayout::SizeBlock(CssBox& box) {
	// Done in two steps, since percentage margins refer to the new width.
	box.size.width = SpecifiedWidthOr(box, box.containingBlock().availableWidth());
	// Margins are also taken off a specified width: 300 with margins of 10 on both sides leaves
	// 280.
	box.size.width -= box.horizontalMargins();
}

void BoxLayout::PlaceBelowPrevious(CssBox& box) {
	const CssBox* previous = DomUtils::GetPreviousSibling(box, budget);
	// Without a previous sibling, the box starts at the top of its parent's content, and the root
	// stays where it is.
	double top = box.parentBox() ? box.parentBox()->clientTop() : box.location().y;
	if (previous) top = previous->actualBottom() + previous->actualBorderWidth(Border::Bottom);
	const double left = box.containingBlock().clientLeft() + box.actualMargin(Border::Left);
	box.SetLocation({left, top + MarginTopCollapse(box, previous)});
	// Drops the height of an earlier pass, so that the content determines it anew.
	box.size.height = 0;
}

void BoxLayout::LayOutContent(CssBox& box) {
	if (box.display() == "table" || box.display() == "inline-table")
		return CssLayoutEngineTable::PerformLayout(*this, box);
	if (DomUtils::ContainsInlinesOnly(box)) {
		// Fixed boxes have not been through PlaceBelowPrevious, so their height is reset here.
		box.size.height = 0;
		return CssLayoutEngine::CreateLineBoxes(*this, box);
	}
	for (const auto& child : box.boxes()) PerformLayout(*child);
	box.SetActualRight(CalculateActualRight(box));
	box.SetActualBottom(MarginBottomCollapse(box));
}

void BoxLayout::LayOutRule(CssBox& rule) {
	if (rule.display() == "none") return;
	rule.layout().rectangles.clear();
	PlaceBelowPrevious(rule);
	const auto border = [&](Border side) { return rule.actualBorderWidth(side); };

	const double available = rule.containingBlock().availableWidth() - rule.horizontalMargins();
	const double least = GetMinimumWidth(rule, budget);
	double width = SpecifiedWidthOr(rule, available - border(Border::Left) - border(Border::Right));
	// A rule narrower than its minimum, or as wide as an unlimited root would make it, gets the
	// minimum width.
	if (width < least || width >= WidestRule) width = least;

	double height = rule.actualHeight();
	// Without a height, the borders determine it, and without borders it becomes 2. Such a thin
	// rule then gets two solid borders of 1px, which fill exactly that height.
	if (height < 1) height = border(Border::Top) + border(Border::Bottom);
	if (height < 1) height = 2;
	if (height <= 2 && border(Border::Top) < 1 && border(Border::Bottom) < 1) {
		for (const Border side : {Border::Top, Border::Bottom}) {
			rule.Set(OfSide(CssProperty::BorderTopStyle, side), "solid");
			rule.Set(OfSide(CssProperty::BorderTopWidth, side), "1px");
		}
	}
	rule.size = {width, height + rule.actualPadding(Border::Top) + rule.actualPadding(Border::Bottom)};
}

void BoxLayout::CreateListItemBox(CssBox& item) {
	// Set even if no marker is shown, since the next item counts on from this number.
	item.layout().listNumber = GetIndexForList(item);
	const std::string_view type = item[CssProperty::ListStyleType];
	if (type == "none") return;

	std::unique_ptr<CssBox>& marker = item.layout().listItemBox;
	// The marker is built once and kept; later passes only move it.
	if (!marker) {
		marker = std::make_unique<CssBox>(item.document());
		marker->InheritStyle(item);
		marker->SetText(item.document()->Intern(ListMarkerText(item.layout().listNumber, type)));
		marker->ParseToWords();
		// Called without the guard of PerformLayout, so a failure here is handled by the guard of
		// the item itself.
		PerformLayoutImp(*marker);
		marker->size = marker->words().front().rectangle.size();
	}
	RRect& word = marker->words().front().rectangle;
	// The marker stands to the left of the item: for an item at x 40 and a marker 12 wide, it
	// starts at 23.
	word.x = item.location().x - marker->size.width - MarkerGap;
	word.y = item.location().y + item.actualPadding(Border::Top);
}

void BoxLayout::GrowActualSize(const CssBox& box) {
	const RPoint origin = container.location;
	const double least = GetMinimumWidth(box, budget) + GetWidthMarginDeep(box);
	// The right edge of a box of unbounded width would blow up the total size, so only its minimum
	// width counts.
	const double right = box.size.width < UnboundedWidth ? box.actualRight() - origin.x : 0;
	container.actualSize = RSize::Max(container.actualSize, {std::max(least, right), box.actualBottom() - origin.y});
}

void BoxLayout::MeasureWordsSize(CssBox& box) {
	// Replaced boxes return before the flag is checked, so the image size is determined again on
	// each call.
	if (auto* replaced = dynamic_cast<CssReplacedBox*>(&box)) {
		BoxImages::RequestContentEarly(*replaced, container);
		box.MeasureWordSpacing(graphics);
		replaced->imageWord().rectangle = RRect::At(
			replaced->imageWord().rectangle.location(), MeasureImageSize(*replaced));
		return;
	}
	if (box.layout().wordsSizeMeasured) return;
	BoxImages::RequestBackground(box, container);
	box.MeasureWordSpacing(graphics);
	for (CssRect& word : box.words()) {
		// A line break has no width but keeps the font's height.
		word.rectangle.width = word.isLineBreak() ? 0 : graphics.MeasureString(word.text, box.actualFont()).width;
		word.rectangle.height = box.actualFont().height();
	}
	box.layout().wordsSizeMeasured = true;
}

std::optional<double> BoxLayout::BreakPage(RRect rectangle) const {
	const double pageHeight = container.pageSize().height;
	// A rectangle as tall as a page would cross a break wherever it is put, so it stays. The
	// comparison below also relies on this limit, since a smaller rectangle can cross one break at
	// most.
	if (pageHeight <= 0 || rectangle.height >= pageHeight) return std::nullopt;
	const double top = std::fmod(rectangle.y - container.margin(Border::Top), pageHeight);
	const double bottom = std::fmod(rectangle.bottom() - container.margin(Border::Top), pageHeight);
	// On pages 1000 high without a top margin, a rectangle from 950 to 1050 has top 950 and bottom
	// 50. It has to move by 51, to 1001.
	return top > bottom ? std::optional(pageHeight - top + 1) : std::nullopt;
}

} // namespace velmora::Html

/*
 * Estimates how narrow and how wide content can get from the measured widths of its words, without
 * laying it out. GetMinimumWidth searches for a single word and adds the insets on the path up to
 * the box, while GetMinMaxWidth adds up the whole subtree in WidthSums. Both charge the budget for
 * each box they visit.
 */
#include "velmora/platform/html/layout/IntrinsicWidths.h"

#include "velmora/platform/html/layout/BoxLayout.h"
#include "velmora/platform/html/layout/TableGrid.h"

namespace velmora::Html {

namespace {

void FindWidestWord(const CssBox& box, const CssRect*& widest, WorkBudget& budget) {
	budget.Spend(1 + box.words().size());
	for (const CssRect& word : box.words()) {
		// Strictly greater, so a word without width is never chosen. If there is no other,
		// GetMinimumWidth returns 0.
		if (word.rectangle.width > (widest ? widest->rectangle.width : 0)) widest = &word;
	}
	if (!box.words().empty()) return;
	for (const auto& child : box.boxes()) FindWidestWord(*child, widest, budget);
}

struct WidthSums {
	WorkBudget& budget;
	double widestWord = 0;
	double line = 0;
	double insets = 0;

	// The line continues across inline boxes and table cells. A box that starts a new line keeps
	// the larger of the two: blocks of 80 and 50 give 80, inline boxes 130.
	void Add(const CssBox& box, double margins) {
		budget.Spend(4 + box.words().size());
		const bool startsLine = box.display() != "inline" && box.display() != "table-cell" &&
			box[CssProperty::WhiteSpace] != "nowrap";
		const double lineBefore = line;
		if (startsLine) line = margins;
		insets += box.horizontalInsets() + (box.display() == "table" ? GetTableSpacing(box) : 0);

		for (const CssRect& word : box.words()) {
			line += word.fullWidth() + (word.hasSpaceBefore ? box.actualWordSpacing() : 0);
			widestWord = std::max(widestWord, word.rectangle.width);
		}
		if (box.words().empty()) {
			for (const auto& child : box.boxes()) Add(*child, margins + child->horizontalMargins());
		} else if (!box.words().back().hasSpaceAfter) {
			line -= box.words().back().actualWordSpacing();
		}
		if (startsLine) line = std::max(line, lineBefore);
	}
};

} // namespace

double GetMinimumWidth(const CssBox& box, WorkBudget& budget) {
	const CssRect* widest = nullptr;
	FindWidestWord(box, widest, budget);
	if (!widest) return 0;
	double width = widest->rectangle.width;
	for (const CssBox* around = widest->ownerBox; around != box.parentBox(); around = around->parentBox()) {
		width += around->horizontalInsets();
	}
	return width;
}

IntrinsicWidths GetMinMaxWidth(const CssBox& box, WorkBudget& budget) {
	WidthSums sums{budget};
	sums.Add(box, 0);
	// A word of UnboundedWidth or more is left out of the minimum but still counts in the maximum.
	return {sums.insets + (sums.widestWord < UnboundedWidth ? sums.widestWord : 0), sums.insets + sums.line};
}

} // namespace velmora::Html

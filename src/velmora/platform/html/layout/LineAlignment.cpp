/*
 * Moves words that are already placed on a line, without changing which words it holds. The
 * horizontal functions rewrite the x positions of the words, while vertical alignment passes new
 * baselines to the line. Aligning to the right or center takes the last word as the line's right
 * end, so it has to run before the whole line is mirrored.
 */
#include "velmora/platform/html/layout/LineAlignment.h"

#include "velmora/platform/html/layout/CssLineBox.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

namespace {

constexpr double SubscriptDrop = 0.5;
constexpr float SuperscriptRise = 0.2f;

void ShiftByShareOfFreeSpace(CssLineBox& line, double share) {
	const CssRect& last = *line.words().back();
	// If the block ends at 500 and the last word at 400, without insets, centering shifts by 50.
	// An overfull line gives a negative value and stays where it is.
	const double shift = share *
		(line.ownerBox.clientRight() - last.rectangle.right() - last.ownerBox->inset(Border::Right));
	if (shift <= 0) return;
	for (CssRect* word : line.words()) word->rectangle.x += shift;
	for (auto& [box, area] : line.rectangles) area.rectangle.x += shift;
}

void Justify(CssLineBox& line) {
	const CssBox& block = line.ownerBox;
	double left = block.clientLeft() + (line.isFirstLine() ? block.actualTextIndent() : 0);
	double free = block.clientRight() - left;
	for (const CssRect* word : line.words()) free -= word->rectangle.width;
	for (CssRect* word : line.words()) {
		word->rectangle.x = left;
		left = word->rectangle.right() + free / static_cast<double>(line.words().size());
	}
	RRect& last = line.words().back()->rectangle;
	last.x = block.clientRight() - last.width;
}

void Mirror(std::span<CssRect* const> words) {
	// Words at 10 to 30 and 40 to 90 give 100 and move to 70 to 90 and 10 to 60. The first word
	// must be the leftmost and the last the rightmost, so a second call would not restore the
	// line.
	const double edges = words.front()->rectangle.x + words.back()->rectangle.right();
	for (CssRect* word : words) word->rectangle.x = edges - word->rectangle.right();
}

} // namespace

void LineAlignment::ApplyHorizontalAlignment(CssLineBox& line) {
	if (line.words().empty()) return;
	const std::string_view alignment = line.ownerBox[CssProperty::TextAlign];
	if (alignment == "right") ShiftByShareOfFreeSpace(line, 1);
	if (alignment == "center") ShiftByShareOfFreeSpace(line, 0.5);
	if (alignment == "justify" && !line.isLastLine()) Justify(line);
}

void LineAlignment::ApplyRightToLeft(CssLineBox& line) {
	if (line.words().empty()) return;
	if (line.ownerBox.isRightToLeft()) return Mirror(line.words());
	for (const CssLineBox::Run run : line.runs()) {
		if (run.front().ownerBox->isRightToLeft())
			Mirror(std::span(line.words()).subspan(run.front().indexInLine, run.size()));
	}
}

void LineAlignment::ApplyVerticalAlignment(CssLineBox& line) {
	double baseline = std::numeric_limits<double>::lowest();
	for (const auto& [box, area] : line.rectangles) baseline = std::max(baseline, area.rectangle.y);
	for (const auto& [box, area] : line.rectangles) {
		const std::string_view alignment = (*box)[CssProperty::VerticalAlign];
		if (IsAnyOf(alignment, {"text-top", "text-bottom", "top", "bottom", "middle"})) continue;
		// A box 20 high moves down by 10 for "sub" and up by 4 for "super".
		const double shift = alignment == "sub" ? SubscriptDrop : alignment == "super" ? -SuperscriptRise : 0;
		line.SetBaseLine(*box, baseline + shift * area.rectangle.height);
	}
}

} // namespace velmora::Html

/*
 * Holds the words of one line and derives from them a rectangle for each inline box on it. Words
 * are reported first, in reading order, and grouped into runs of neighbours with the same owner.
 * The runs then build the rectangles, which can be moved to a baseline before they are copied to
 * the boxes.
 */
#include "velmora/platform/html/layout/CssLineBox.h"

#include "velmora/base/text/Text.h"

namespace velmora::Html {

void CssLineBox::ReportExistanceOf(CssRect& word) {
	// A run is a view into the owner's own word list and grows by just counting up. The words of a
	// box must therefore be reported in order and without gaps.
	if (runs_.empty() || runs_.back().front().ownerBox != word.ownerBox)
		runs_.emplace_back(&word, 1);
	else
		runs_.back() = {runs_.back().data(), runs_.back().size() + 1};
	word.line = this;
	word.indexInLine = words_.size();
	words_.push_back(&word);
}

void CssLineBox::UpdateRectangle(Run run, RRect content) {
	CssBox* box = run.front().ownerBox;
	// Climbs from the owner through its inline parents, adding insets at each level, so an outer
	// box encloses the inner ones. Other runs may already have created an entry, which is then
	// extended.
	do {
		content = WithInsets(*box, content);
		rectangles.TryAdd(box, {content});
		Area& area = rectangles.At(box);
		area.rectangle = RRect::Union(area.rectangle, content);
		if (!area.firstWord) area.firstWord = &run.front();
		box = box->parentBox();
	} while (box && box->isInline());
	rectangles.At(run.front().ownerBox).ownWords = run;
}

// If a box spans several lines, its left side is on the first and its right side on the last. The height of an image
// already includes its insets.
RRect CssLineBox::WithInsets(const CssBox& box, RRect content) const {
	const bool isImage = box.isImage();
	const double left = isImage || box.layout().firstHostingLineBox == this ? box.inset(Border::Left) : 0;
	const double right = isImage || box.layout().lastHostingLineBox == this ? box.inset(Border::Right) : 0;
	const double top = isImage ? 0 : box.inset(Border::Top);
	const double bottom = isImage ? 0 : box.inset(Border::Bottom);
	return RRect::FromLTRB(content.x - left, content.y - top, content.right() + right, content.bottom() + bottom);
}

void CssLineBox::SetBaseLine(CssBox& box, double baseline) {
	Area* area = rectangles.Find(&box);
	if (!area) return;
	// The distance from the box's top to its first word is kept: with word y 104 and box y 100, a
	// baseline of 120 puts the box at 116 and its words at 120.
	const double gap = area->firstWord ? area->firstWord->rectangle.y - area->rectangle.y : 0;
	const Area* parent = rectangles.Find(box.parentBox());
	if (parent && area->rectangle.height < parent->rectangle.height) area->rectangle.y = baseline - gap;
	for (CssRect& word : area->ownWords) {
		if (!word.isImage) word.rectangle.y = baseline;
	}
}

void CssLineBox::AssignRectanglesToBoxes() {
	for (const auto& [box, area] : rectangles) {
		box->layout().rectangles.push_back(area.rectangle);
		lineHeight_ = std::max(lineHeight_, area.rectangle.height);
		lineBottom_ = std::max(lineBottom_, area.rectangle.bottom());
	}
}

bool CssLineBox::IsLastSelectedWord(const CssRect& word) const {
	// The selection also ends here if the next word on the line is not selected. Whether the word
	// itself is selected is left to the caller.
	return word.line != this || word.indexInLine + 1 == words_.size() || !words_[word.indexInLine + 1]->isSelected();
}

std::string CssLineBox::ToText() const {
	std::vector<std::string> texts;
	for (const CssRect* word : words_) texts.push_back(word->text);
	return Join(texts, " ");
}

} // namespace velmora::Html

#pragma once

#include "velmora/platform/html/boxes/CssBox.h"

#include <span>

namespace velmora::Html {

// A line of inline content: its words in layout order, and the area of each inline box on it. Every layout creates new
// lines.
class CssLineBox {
public:
	// Consecutive words of one box on this line.
	using Run = std::span<CssRect>;

	struct Area {
		RRect rectangle;
		Run ownWords = {}; // empty for a box that only has children
		const CssRect* firstWord = nullptr; // including the words of descendants
	};

	explicit CssLineBox(CssBox& ownerBox) : ownerBox(ownerBox) {}

	CssBox& ownerBox;
	OrderedMap<CssBox*, Area> rectangles;

	const std::vector<CssRect*>& words() const { return words_; }
	const std::vector<Run>& runs() const { return runs_; }
	bool isFirstLine() const { return ownerBox.layout().lineBoxes.front().get() == this; }
	bool isLastLine() const { return ownerBox.layout().lineBoxes.back().get() == this; }
	// The largest height and the lowest bottom edge of all areas. Available after AssignRectanglesToBoxes.
	double lineHeight() const { return lineHeight_; }
	double lineBottom() const { return lineBottom_; }

	// Adds the word to this line.
	void ReportExistanceOf(CssRect& word);
	// Extends the areas of the run's box and its inline ancestors to cover the rectangle, plus borders and paddings.
	void UpdateRectangle(Run run, RRect content);
	void SetBaseLine(CssBox& box, double baseline);
	// Completes the line and copies its areas to the boxes.
	void AssignRectanglesToBoxes();
	// Whether the line has no further selected words after this one.
	bool IsLastSelectedWord(const CssRect& word) const;

	std::string ToText() const;

private:
	RRect WithInsets(const CssBox& box, RRect content) const;

	std::vector<CssRect*> words_;
	std::vector<Run> runs_;
	double lineHeight_ = 0;
	double lineBottom_ = 0;
};

} // namespace velmora::Html

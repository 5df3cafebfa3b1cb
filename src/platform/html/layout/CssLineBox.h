#pragma once

#include "platform/html/boxes/CssBox.h"

#include <span>

namespace Velmora::Html {

// One line of a block with inline content: its words in the order in which they were placed, and the area that each
// inline box covers on it. Lines are made anew by every layout of their block.
class CssLineBox {
public:
	// The words of one box on this line, which follow each other in the box as well.
	using Run = std::span<CssRect>;

	struct Area {
		RRect rectangle;
		Run ownWords = {};                  // none for a box that only has children
		const CssRect* firstWord = nullptr; // of the box or of its descendants
	};

	explicit CssLineBox(CssBox& ownerBox) : ownerBox(ownerBox) {}

	CssBox& ownerBox;
	OrderedMap<CssBox*, Area> rectangles;

	const std::vector<CssRect*>& words() const { return words_; }
	const std::vector<Run>& runs() const { return runs_; }
	bool isFirstLine() const { return ownerBox.layout().lineBoxes.front().get() == this; }
	bool isLastLine() const { return ownerBox.layout().lineBoxes.back().get() == this; }
	// Of the tallest and of the lowest area, once the line is finished.
	double lineHeight() const { return lineHeight_; }
	double lineBottom() const { return lineBottom_; }

	// Puts the word on this line.
	void ReportExistanceOf(CssRect& word);
	// Makes the areas of the run's box and of its inline ancestors cover a rectangle, with their borders and paddings.
	void UpdateRectangle(Run run, RRect content);
	void SetBaseLine(CssBox& box, double baseline);
	// Finishes the line.
	void AssignRectanglesToBoxes();
	// Whether the selection goes no further on this line.
	bool IsLastSelectedWord(const CssRect& word) const;

	std::string ToText() const;

private:
	RRect WithInsets(const CssBox& box, RRect content) const;

	std::vector<CssRect*> words_;
	std::vector<Run> runs_;
	double lineHeight_ = 0;
	double lineBottom_ = 0;
};

} // namespace Velmora::Html

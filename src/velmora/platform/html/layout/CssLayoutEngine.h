#pragma once

#include "velmora/platform/html/layout/CssLineBox.h"

namespace velmora::Html {

class BoxLayout;

// Inline layout: arranges words and images in lines. Line breaking is greedy, and words are never split.
class CssLayoutEngine {
public:
	// Sets the block's bottom edge, and its right edge if the width is not definite.
	static void CreateLineBoxes(BoxLayout& pass, CssBox& block);

private:
	CssLayoutEngine(BoxLayout& pass, CssBox& block);

	void FlowBox(CssBox& box);
	void FlowChild(CssBox& child);
	void FlowWords(CssBox& run, double leftSpacing, double rightSpacing);
	void BreakBefore(const CssRect& word, double leftSpacing);
	void Place(CssRect& word, bool breaksPages);
	void ReserveSpecifiedSize(CssBox& box, RPoint start);
	void AdjustAbsolutePosition(CssBox& box, RPoint offset);
	void StartLine();
	void FinishLine(CssLineBox& finished);

	BoxLayout& pass;
	CssBox& block;
	const double startX;
	const double limitRight;
	CssLineBox* line = nullptr;
	RPoint cursor;
	double maxRight;
	double maxBottom;
};

} // namespace velmora::Html

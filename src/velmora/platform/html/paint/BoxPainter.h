#pragma once

#include "velmora/platform/html/boxes/CssBox.h"
#include "velmora/platform/html/drawing/RGraphics.h"

namespace velmora::Html {

class CssReplacedBox;
class HtmlContainerInt;

// Paints a laid-out box tree. Order for each box: background, borders, words, text decoration, then children (in-flow
// ones, absolute ones, fixed ones). Failures of a box are reported, and the others are still painted.
class BoxPainter {
public:
	BoxPainter(RGraphics& graphics, HtmlContainerInt& container) : graphics(graphics), container(container) {}

	void Paint(CssBox& box);

private:
	void PaintImp(CssBox& box);
	void PaintChildren(const CssBox& box);
	void PaintFrame(const CssBox& box, RRect area, bool isFirst, bool isLast);
	void PaintBackground(const CssBox& box, RRect area, bool isFirst);
	void PaintWords(const CssBox& box, RPoint offset);
	void PaintSelectedWord(const CssRect& word, RRect area);
	void PaintDecoration(const CssBox& box, RRect area, bool isFirst, bool isLast);
	void PaintRule(const CssBox& rule);
	void PaintReplaced(CssReplacedBox& box);

	bool IsInClip(RRect area) const;
	RRect ContainingArea(const CssBox& box) const;
	std::optional<RRect> OverflowClipOf(const CssBox& box) const;
	RBrush& GetSelectionBackBrush(bool forceAlpha);

	RGraphics& graphics;
	HtmlContainerInt& container;
};

} // namespace velmora::Html

#pragma once

#include "platform/html/WorkBudget.h"
#include "platform/html/boxes/CssBox.h"

namespace Velmora::Html {

class HtmlContainerInt;

// Without a width limit the root is laid out this wide, and every edge beyond UnboundedWidth counts as not yet known.
inline constexpr double UnlimitedRootWidth = 99999;
inline constexpr double UnboundedWidth = 90999;

// One layout pass over a tree. It places blocks below each other with collapsing margins, and hands their content to
// CssLayoutEngine (lines) or CssLayoutEngineTable. No anonymous blocks are made: inline boxes that stand beside blocks
// are not flowed. A box that fails is reported and the pass goes on; one that exhausts the budget ends it.
class BoxLayout {
public:
	BoxLayout(RGraphics& graphics, HtmlContainerInt& container) : graphics(graphics), container(container) {}

	void PerformLayout(CssBox& box);
	// Measures the box's own words, once, and requests the images that are loaded early.
	void MeasureWordsSize(CssBox& box);
	// How far down a rectangle that straddles two printed pages must move to begin on the next; else nothing.
	std::optional<double> BreakPage(RRect rectangle) const;

	RGraphics& graphics;
	HtmlContainerInt& container;
	WorkBudget budget{2 * WorkBudget::DefaultSteps};

private:
	void PerformLayoutImp(CssBox& box);
	void SizeBlock(CssBox& box);
	void PlaceBelowPrevious(CssBox& box);
	void LayOutContent(CssBox& box);
	void LayOutRule(CssBox& rule);
	void CreateListItemBox(CssBox& item);
	void GrowActualSize(const CssBox& box);
};

} // namespace Velmora::Html

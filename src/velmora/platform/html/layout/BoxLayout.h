#pragma once

#include "velmora/platform/html/WorkBudget.h"
#include "velmora/platform/html/boxes/CssBox.h"

namespace velmora::Html {

class HtmlContainerInt;

// Without a width limit, the root gets the width UnlimitedRootWidth. Edges beyond UnboundedWidth count as not yet
// determined.
inline constexpr double UnlimitedRootWidth = 99999;
inline constexpr double UnboundedWidth = 90999;

// Performs one layout pass. It stacks blocks with collapsing margins and delegates their content to CssLayoutEngine
// (inline content) or CssLayoutEngineTable. There are no anonymous blocks: inline boxes next to blocks are not laid out
// as lines. Failures of a box are reported and the pass continues, unless the work budget is exhausted.
class BoxLayout {
public:
	BoxLayout(RGraphics& graphics, HtmlContainerInt& container) : graphics(graphics), container(container) {}

	void PerformLayout(CssBox& box);
	// Measures the box's own words once, and requests images that are loaded early.
	void MeasureWordsSize(CssBox& box);
	// The distance by which a rectangle across a page break must be moved down to start on the next printed page;
	// otherwise empty.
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

} // namespace velmora::Html

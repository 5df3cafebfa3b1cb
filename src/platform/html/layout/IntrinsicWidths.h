#pragma once

namespace Velmora::Html {

class CssBox;
class WorkBudget;

// How wide a box's measured content wants to be.
struct IntrinsicWidths {
	double min = 0; // with a line break wherever one may be
	double max = 0; // without any
};

// The widest word, with the borders and paddings around it.
double GetMinimumWidth(const CssBox& box, WorkBudget& budget);
// For table columns. Borders and paddings of all descendants are counted, so both err on the wide side.
IntrinsicWidths GetMinMaxWidth(const CssBox& box, WorkBudget& budget);

} // namespace Velmora::Html

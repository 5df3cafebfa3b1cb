#pragma once

namespace velmora::Html {

class CssBox;
class WorkBudget;

// The minimum and preferred width of a box's content, which must be measured already.
struct IntrinsicWidths {
	double min = 0; // with a line break at every opportunity
	double max = 0; // without line breaks
};

// The widest word, including borders and paddings around it.
double GetMinimumWidth(const CssBox& box, WorkBudget& budget);
// For table columns. Includes the borders and paddings of all descendants, so both values tend to be too large.
IntrinsicWidths GetMinMaxWidth(const CssBox& box, WorkBudget& budget);

} // namespace velmora::Html

#pragma once

namespace velmora::Html {

class CssBox;
class WorkBudget;

// Converts presentational HTML attributes (align, bgcolor, width, cellpadding, ...) to CSS properties, in source order.
void TranslateAttributes(CssBox& element, WorkBudget& budget);

} // namespace velmora::Html

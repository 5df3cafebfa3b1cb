#pragma once

namespace Velmora::Html {

class CssBox;
class WorkBudget;

// Sets the properties that old HTML attributes stand for (align, bgcolor, width, cellpadding and so on), in the order
// in which the element has them.
void TranslateAttributes(CssBox& element, WorkBudget& budget);

} // namespace Velmora::Html

#pragma once

#include "platform/html/layout/CssLineBox.h"

namespace Velmora::Html {

// What lies at a point of a laid-out tree, in the tree's own coordinates. Each gives null when there is nothing.
namespace HitTest {

// The deepest box below the given one. Of an inline box only the first line counts.
const CssBox* GetCssBox(const CssBox& box, RPoint location);
const CssBox* GetLinkBox(const CssBox& box, RPoint location);
// The last line that begins at or above the point.
const CssLineBox* GetCssLineBox(const CssBox& box, RPoint location);
// The space after a word counts as part of it.
CssRect* GetCssBoxWord(const CssBox& box, RPoint location);
CssRect* GetCssBoxWord(const CssLineBox& line, RPoint location);

} // namespace HitTest

} // namespace Velmora::Html

#pragma once

#include "velmora/platform/html/layout/CssLineBox.h"

namespace velmora::Html {

// Finds what is at a point of a laid-out tree, in the tree's coordinates. All functions return null if nothing is
// there.
namespace HitTest {

// The deepest matching descendant. For inline boxes only the first line is checked.
const CssBox* GetCssBox(const CssBox& box, RPoint location);
const CssBox* GetLinkBox(const CssBox& box, RPoint location);
// The last line that starts at or above the point.
const CssLineBox* GetCssLineBox(const CssBox& box, RPoint location);
// The space after a word belongs to it.
CssRect* GetCssBoxWord(const CssBox& box, RPoint location);
CssRect* GetCssBoxWord(const CssLineBox& line, RPoint location);

} // namespace HitTest

} // namespace velmora::Html

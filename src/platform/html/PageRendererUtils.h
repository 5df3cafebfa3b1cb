#pragma once

#include "platform/html/drawing/Geometry.h"

namespace Velmora::Html {

class HtmlContainerInt;
class RGraphics;

// For hosts that size themselves to their page. Both lay the page out, as often as the limits need. A limit of 0 is
// none.
namespace PageRendererUtils {

enum class AutoSize { None, HeightOnly, Both };

// In whole pixels.
RSize MeasureHtmlByRestrictions(RGraphics& graphics, HtmlContainerInt& container, RSize minSize, RSize maxSize);
// The size that a host of the given size should take.
RSize Layout(
	RGraphics& graphics, HtmlContainerInt& container, RSize size, RSize minSize, RSize maxSize, AutoSize autoSize);

} // namespace PageRendererUtils

} // namespace Velmora::Html

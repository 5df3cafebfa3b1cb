#pragma once

#include "velmora/platform/html/drawing/Geometry.h"

namespace velmora::Html {

class HtmlContainerInt;
class RGraphics;

// Helpers for hosts that adapt their size to the page. They lay the page out, possibly several times. A limit of 0
// means no limit.
namespace PageRendererUtils {

enum class AutoSize { None, HeightOnly, Both };

// Returns whole pixels.
RSize MeasureHtmlByRestrictions(RGraphics& graphics, HtmlContainerInt& container, RSize minSize, RSize maxSize);
// Returns the size that the host should take.
RSize Layout(
	RGraphics& graphics, HtmlContainerInt& container, RSize size, RSize minSize, RSize maxSize, AutoSize autoSize);

} // namespace PageRendererUtils

} // namespace velmora::Html

#pragma once

#include "velmora/platform/html/drawing/Geometry.h"

namespace velmora::Html {

class CssReplacedBox;

// Determines an image's size from "width", "height" and "max-width", otherwise from the image and its aspect ratio. The
// height includes borders and paddings, the width does not.
RSize MeasureImageSize(const CssReplacedBox& box);

} // namespace velmora::Html

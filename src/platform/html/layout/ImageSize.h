#pragma once

#include "platform/html/drawing/Geometry.h"

namespace Velmora::Html {

class CssReplacedBox;

// The size of an image in its line: by "width", "height" and "max-width" where they are given, else by the image and
// its aspect ratio. The height includes the box's borders and paddings; the width does not.
RSize MeasureImageSize(const CssReplacedBox& box);

} // namespace Velmora::Html

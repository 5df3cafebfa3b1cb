#pragma once

#include "velmora/platform/html/drawing/Geometry.h"

namespace velmora::Html {

class CssReplacedBox;
class RAdapter;
class RGraphics;

// Draws the content of image and frame boxes, inside their borders.
namespace ReplacedContent {

// Draws the image, or an icon while it is loading or after a failure.
void DrawImage(RGraphics& graphics, RAdapter& adapter, const CssReplacedBox& box, RRect area);
// Draws a title bar and a play button over a video preview, if it is large enough.
void DrawVideoOverlay(RGraphics& graphics, RAdapter& adapter, const CssReplacedBox& box, RRect area);

} // namespace ReplacedContent

} // namespace velmora::Html

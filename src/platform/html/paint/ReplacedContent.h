#pragma once

#include "platform/html/drawing/Geometry.h"

namespace Velmora::Html {

class CssReplacedBox;
class RAdapter;
class RGraphics;

// Draws what is inside the borders of an image or a frame.
namespace ReplacedContent {

// The image, or the icon that says that it is loading or has failed.
void DrawImage(RGraphics& graphics, RAdapter& adapter, const CssReplacedBox& box, RRect place);
// The title bar and the play button of a video that is large enough for them.
void DrawVideoOverlay(RGraphics& graphics, RAdapter& adapter, const CssReplacedBox& box, RRect place);

} // namespace ReplacedContent

} // namespace Velmora::Html

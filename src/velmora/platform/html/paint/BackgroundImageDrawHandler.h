#pragma once

#include "velmora/platform/html/drawing/Geometry.h"

namespace velmora::Html {

class CssBox;
class RGraphics;

// Draws a box's background image according to "background-position" and "background-repeat". For the position only
// keywords are supported; otherwise an axis is centred, or aligned to the start if the value contains "0".
void DrawBackgroundImage(RGraphics& graphics, const CssBox& box, RRect rectangle);

} // namespace velmora::Html

#pragma once

#include "platform/html/drawing/Geometry.h"

namespace Velmora::Html {

class CssBox;
class RGraphics;

// Draws a box's loaded background image into a rectangle, by "background-position" and "background-repeat". Of a
// position only the keywords are understood: without one an axis is centred, or at its start if the text holds a "0".
void DrawBackgroundImage(RGraphics& graphics, const CssBox& box, RRect rectangle);

} // namespace Velmora::Html

/*
 * Takes the size of the whole screen, in whole pixels, as the viewport.
 */
#include "velmora/platform/html/css/Viewport.h"

#include "velmora/engine/picture/Screen.h"

namespace velmora::Html {

Viewport Viewport::OfScreen() { return {static_cast<int>(Screen::width()), static_cast<int>(Screen::height())}; }

} // namespace velmora::Html

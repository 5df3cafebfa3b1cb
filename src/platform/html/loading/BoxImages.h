#pragma once

namespace Velmora::Html {

class CssBox;
class CssReplacedBox;
class HtmlContainerInt;

// Requests the images of boxes, each once, stores what arrives in the box, and has the host refresh.
namespace BoxImages {

void RequestBackground(CssBox& box, HtmlContainerInt& container);
// For layout: an "img" only, and only where the container avoids late loading. Here "content" goes before "src".
void RequestContentEarly(CssReplacedBox& box, HtmlContainerInt& container);
// For painting: an "img", or the thumbnail of a video once its address is known.
void RequestContent(CssReplacedBox& box, HtmlContainerInt& container);

} // namespace BoxImages

} // namespace Velmora::Html

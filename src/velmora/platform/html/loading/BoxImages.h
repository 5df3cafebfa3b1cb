#pragma once

namespace velmora::Html {

class CssBox;
class CssReplacedBox;
class HtmlContainerInt;

// Requests the images of boxes, each only once. When an image arrives, it is stored in the box and the host is asked to
// refresh.
namespace BoxImages {

void RequestBackground(CssBox& box, HtmlContainerInt& container);
// Called during layout. Loads only "img" elements, and only if the container avoids late loading. The attribute
// "content" takes precedence over "src".
void RequestContentEarly(CssReplacedBox& box, HtmlContainerInt& container);
// Called during painting. Loads an "img" element, or the thumbnail of a video once its URL is known.
void RequestContent(CssReplacedBox& box, HtmlContainerInt& container);

} // namespace BoxImages

} // namespace velmora::Html

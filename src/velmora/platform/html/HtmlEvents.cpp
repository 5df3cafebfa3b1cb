#include "velmora/platform/html/HtmlEvents.h"

#include "velmora/base/text/Format.h"
#include "velmora/platform/html/ArgChecker.h"

namespace velmora::Html {

std::string HtmlRenderErrorEventArgs::ToText() const { return Format("Type: {0}", type); }

std::string HtmlRefreshEventArgs::ToText() const { return Format("Layout: {0}", layout); }

std::string HtmlScrollEventArgs::ToText() const { return Format("Location: {0}", location); }

std::string HtmlLinkClickedEventArgs::ToText() const { return Format("Link: {0}, Handled: {1}", link, handled); }

void HtmlImageLoadEventArgs::Callback() {
	handled = true;
	callback({}, {}, {});
}

void HtmlImageLoadEventArgs::CallbackWithPath(const std::string& path, RRect rectangle) {
	ArgChecker::AssertArgNotNullOrEmpty(path, "path");
	handled = true;
	callback(path, {}, rectangle);
}

void HtmlImageLoadEventArgs::CallbackWithImage(const std::any& image, RRect rectangle) {
	ArgChecker::AssertArgNotNull(image.has_value(), "image");
	handled = true;
	callback({}, image, rectangle);
}

} // namespace velmora::Html

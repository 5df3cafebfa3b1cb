#pragma once

#include "velmora/platform/html/boxes/HtmlTag.h"
#include "velmora/platform/html/css/CssData.h"

#include <optional>

namespace velmora::Html {

class HtmlContainerInt;

// Loads the stylesheet of a "link" element: from the host, a file or the web. Blocks until it is loaded. HtmlParser
// reads only style elements, so hosts that support linked stylesheets must call this and pass the result to SetHtml.
namespace StylesheetLoadHandler {

// At most one of the two is set. Failures are reported to the container.
struct Stylesheet {
	std::optional<std::string> text = {};
	std::optional<CssData> data = {};
};

Stylesheet LoadStylesheet(
	HtmlContainerInt& container, const std::string& source, const HtmlAttributes& attributes = {});

} // namespace StylesheetLoadHandler

} // namespace velmora::Html

#pragma once

#include "platform/html/boxes/HtmlTag.h"
#include "platform/html/css/CssData.h"

#include <optional>

namespace Velmora::Html {

class HtmlContainerInt;

// Gets the stylesheet that a link element names: from the host, or else from a file or the web. It blocks. The parser
// reads style elements only, so this serves a host that wants linked sheets and lays them under its page itself.
namespace StylesheetLoadHandler {

// One of the two at most. A failure is reported to the container.
struct Stylesheet {
	std::optional<std::string> text = {};
	std::optional<CssData> data = {};
};

Stylesheet LoadStylesheet(
	HtmlContainerInt& container, const std::string& source, const HtmlAttributes& attributes = {});

} // namespace StylesheetLoadHandler

} // namespace Velmora::Html

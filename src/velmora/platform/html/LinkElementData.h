#pragma once

#include "velmora/base/text/Format.h"
#include "velmora/platform/html/drawing/Geometry.h"

namespace velmora::Html {

// A link on the page, with its position.
struct LinkElementData {
	std::string id;
	std::string href;
	RRect rectangle;

	// Whether the link leads to an element on the same page.
	bool isAnchor() const { return href.starts_with('#'); }
	std::string anchorId() const { return isAnchor() ? href.substr(1) : ""; }
	std::string ToText() const { return Format("Id: {0}, Href: {1}, Rectangle: {2}", id, href, rectangle); }
};

} // namespace velmora::Html

#pragma once

#include "velmora/platform/html/boxes/CssBox.h"
#include "velmora/platform/html/css/CssParser.h"

namespace velmora::Html {

// Converts HTML into a styled box tree: parses it, applies the CSS cascade, removes white space between blocks and
// splits text into words. Can be used on any thread.
//
// Throws PageTooComplexException when the page is too deep, too large or too expensive to style. There are no other
// errors.
class DomParser {
public:
	explicit DomParser(CssParser cssParser) : cssParser(cssParser) {}

	// Adds the page's own rules to cssData, including media blocks of the given type: "portrait", "landscape" or "all".
	// The returned tree references neither the HTML text nor cssData.
	std::unique_ptr<CssBox> GenerateCssTree(
		std::string_view html, CssData& cssData, std::string_view media, IBoxContainer* container = nullptr) const;

private:
	CssParser cssParser;
};

// Parses a page with the default stylesheet, for code that displays the tree without this renderer.
std::unique_ptr<CssBox> ParsePage(std::string_view html, Viewport viewport, std::string_view media);

} // namespace velmora::Html

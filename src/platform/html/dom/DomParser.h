#pragma once

#include "platform/html/boxes/CssBox.h"
#include "platform/html/css/CssParser.h"

namespace Velmora::Html {

// Turns a page into a styled box tree: parses it, applies the cascade, drops the white space between blocks and splits
// the remaining text into words. It makes no other correction to the tree. Any thread may do this.
//
// A page that is too deep, too large or too costly to style throws PageTooComplexException; nothing else fails.
class DomParser {
public:
	explicit DomParser(CssParser cssParser) : cssParser(cssParser) {}

	// The page's own rules are added to cssData; of its media blocks, those of this media: "portrait", "landscape" or
	// "all". The tree refers to neither the text nor the stylesheet afterwards.
	std::unique_ptr<CssBox> GenerateCssTree(
		std::string_view html, CssData& cssData, std::string_view media, IBoxContainer* container = nullptr) const;

private:
	CssParser cssParser;
};

// The same on the default stylesheet, for a reader that draws the tree by its own means.
std::unique_ptr<CssBox> ParsePage(std::string_view html, Viewport viewport, std::string_view media);

} // namespace Velmora::Html

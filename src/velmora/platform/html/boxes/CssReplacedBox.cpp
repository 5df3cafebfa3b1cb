/*
 * Represents a replaced element by a single image word, decides whether its size must wait for the
 * image, and sets the frame for unavailable content.
 */
#include "velmora/platform/html/boxes/CssReplacedBox.h"

#include "velmora/platform/html/css/CssLength.h"

namespace velmora::Html {

CssReplacedBox::CssReplacedBox(std::shared_ptr<BoxDocument> document, HtmlTag tag)
	: CssBox(std::move(document), std::move(tag)) {
	// imageWord() reads the front word, so it must exist from construction on.
	words().push_back({.ownerBox = this, .isImage = true});
}

bool CssReplacedBox::IsLayoutRequired() const {
	// Only positive pixels in both dimensions fix the size: "50%" still needs a layout.
	return !CssLength((*this)[CssProperty::Width]).isPositivePixels() ||
		!CssLength((*this)[CssProperty::Height]).isPositivePixels();
}

void CssReplacedBox::SetErrorBorder() {
	SetAllSides(CssProperty::BorderTopStyle, "solid");
	SetAllSides(CssProperty::BorderTopWidth, "2px");
	SetAllSides(CssProperty::BorderTopColor, "#A0A0A0");
	// Must follow SetAllSides, which would otherwise overwrite these two colours.
	Set(CssProperty::BorderBottomColor, "#E3E3E3");
	Set(CssProperty::BorderRightColor, "#E3E3E3");
}

} // namespace velmora::Html

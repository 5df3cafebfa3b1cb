#pragma once

#include "platform/html/boxes/CssBox.h"

namespace Velmora::Html {

// A replaced element: its content is an image from outside the page, which stands in the line as the box's only word.
class CssReplacedBox : public CssBox {
public:
	CssReplacedBox(std::shared_ptr<BoxDocument> document, HtmlTag tag);

	CssRect& imageWord() { return words().front(); }
	// Whether the box's size depends on its image.
	bool IsLayoutRequired() const;
	// Marks a box that has nothing to show.
	void SetErrorBorder();

	BoxImage content;
};

} // namespace Velmora::Html

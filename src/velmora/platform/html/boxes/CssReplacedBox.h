#pragma once

#include "velmora/platform/html/boxes/CssBox.h"

namespace velmora::Html {

// A replaced element: its content is an external image, laid out as the box's only word.
class CssReplacedBox : public CssBox {
public:
	CssReplacedBox(std::shared_ptr<BoxDocument> document, HtmlTag tag);

	CssRect& imageWord() { return words().front(); }
	// Whether a new layout is needed once the image is loaded.
	bool IsLayoutRequired() const;
	// Marks a box whose content is unavailable.
	void SetErrorBorder();

	BoxImage content;
};

} // namespace velmora::Html

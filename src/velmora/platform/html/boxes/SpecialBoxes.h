#pragma once

#include "velmora/platform/html/boxes/CssReplacedBox.h"

namespace velmora::Html {

// An "img" element.
class CssBoxImage final : public CssReplacedBox {
public:
	using CssReplacedBox::CssReplacedBox;
};

// An "hr" element: a block of which only the borders are drawn.
class CssBoxHr final : public CssBox {
public:
	CssBoxHr(std::shared_ptr<BoxDocument> document, HtmlTag tag) : CssBox(std::move(document), std::move(tag)) {
		Set(CssProperty::Display, "block");
	}
};

// A placeholder in a table row for a cell that spans into it from a row above. Never displayed.
class CssSpacingBox final : public CssBox {
public:
	CssSpacingBox(CssBox& extendedBox, std::size_t startRow, std::size_t rowSpan)
		: CssBox(extendedBox.document()), extendedBox(extendedBox), startRow(startRow), endRow(startRow + rowSpan - 1) {
		Set(CssProperty::Display, "none");
	}

	CssBox& extendedBox;
	const std::size_t startRow;
	const std::size_t endRow;
};

} // namespace velmora::Html

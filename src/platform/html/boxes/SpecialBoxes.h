#pragma once

#include "platform/html/boxes/CssReplacedBox.h"

namespace Velmora::Html {

// An "img".
class CssBoxImage final : public CssReplacedBox {
public:
	using CssReplacedBox::CssReplacedBox;
};

// An "hr": a block that is drawn as its borders.
class CssBoxHr final : public CssBox {
public:
	CssBoxHr(std::shared_ptr<BoxDocument> document, HtmlTag tag) : CssBox(std::move(document), std::move(tag)) {
		Set(CssProperty::Display, "block");
	}
};

// Holds the place, in a later row of a table, of a cell that spans down into that row. It is never displayed.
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

} // namespace Velmora::Html

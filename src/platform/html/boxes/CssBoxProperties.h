#pragma once

#include "platform/html/boxes/BoxDocument.h"
#include "platform/html/css/CssProperty.h"
#include "platform/html/drawing/RFont.h"

#include <array>
#include <memory>

namespace Velmora::Html {

struct RTextShadow {
	bool outline = false;
	std::string color; // as the stylesheet wrote it
	// The offsets of a drop shadow, or the outline's width twice.
	float x = 0;
	float y = 0;
};

// The style and the geometry of a box. Every property is kept as the text that the stylesheet gave, and turned into an
// actual value (pixels, a colour, a font) when that is first read. Actual values are cached; setting a padding, a
// border's width or a colour forgets the cached one, and nothing else does.
//
// Lengths in "em" and "ex" need font metrics, which only a drawing backend has. Without one, read the texts.
class CssBoxProperties {
public:
	virtual ~CssBoxProperties() = default;
	CssBoxProperties(const CssBoxProperties&) = delete;
	CssBoxProperties& operator=(const CssBoxProperties&) = delete;

	// Empty when unset. The view lives as long as the tree.
	std::string_view operator[](CssProperty property) const { return *(*style)[static_cast<std::size_t>(property)]; }
	std::string_view display() const { return (*this)[CssProperty::Display]; }
	std::string_view position() const { return (*this)[CssProperty::Position]; }

	// Font sizes, line heights, indents and word spacings are normalized, and "corner-radius" sets the four corners.
	void Set(CssProperty property, std::string_view value);
	// Given the property of the top side.
	void SetAllSides(CssProperty top, std::string_view value);
	// By CSS name. Unknown names are ignored; they and the text shadows cannot be read.
	void SetPropertyValue(std::string_view name, std::string_view value);
	std::optional<std::string_view> GetPropertyValue(std::string_view name) const;
	// From a box of the same tree.
	void InheritStyle(const CssBoxProperties& from, bool everything = false);
	// Once the box is styled: gives up its own copy of the properties if another box of the tree has the same.
	void ShareStyle() const { style = document_->Intern(style); }

	// A box without a font family gets the family "default" by this, and so do its ancestors.
	const RFont& actualFont() const;
	RFontStyle actualFontStyle() const;
	double GetEmHeight() const { return actualFont().height(); }
	// The box's own, or that of the nearest ancestor that has one.
	std::optional<RTextShadow> textShadows() const;

	double ResolveLength(std::string_view length, double hundredPercent) const;
	// "auto" is rewritten to "0". A percentage follows the width and is never cached.
	double actualMargin(Border side) const;
	double actualPadding(Border side) const;
	double actualBorderWidth(Border side) const;
	// Border and padding: from the box's edge to its content.
	double inset(Border side) const { return actualBorderWidth(side) + actualPadding(side); }
	double horizontalInsets() const { return inset(Border::Left) + inset(Border::Right); }
	double verticalInsets() const { return inset(Border::Top) + inset(Border::Bottom); }
	double horizontalMargins() const { return actualMargin(Border::Left) + actualMargin(Border::Right); }
	CornerRadii actualCorners() const;
	double actualWidth() const { return CachedLength(CssProperty::Width, size.width); }
	double actualHeight() const { return CachedLength(CssProperty::Height, size.height); }
	double actualLineHeight() const;
	double actualTextIndent() const { return CachedLength(CssProperty::TextIndent, size.width); }
	RSize actualBorderSpacing() const;
	double actualBackgroundGradientAngle() const;
	// Of any property that holds a colour.
	RColor actualColor(CssProperty property = CssProperty::Color) const;
	// The advance of a space; 0 until it is measured.
	double actualWordSpacing() const { return wordSpacing.value_or(0); }
	void MeasureWordSpacing(RGraphics& graphics);

	// The border box, set by layout. A fixed box takes its location from "left" and "top".
	RPoint location() const;
	void SetLocation(RPoint location) { location_ = location; }
	RSize size;
	double collapsedMarginTop = 0;

	RRect bounds() const { return RRect::At(location(), size); }
	double actualRight() const { return location().x + size.width; }
	double actualBottom() const { return location().y + size.height; }
	void SetActualRight(double right) { size.width = right - location().x; }
	void SetActualBottom(double bottom) { size.height = bottom - location().y; }

	// The content box.
	double availableWidth() const { return size.width - horizontalInsets(); }
	double clientLeft() const { return location().x + inset(Border::Left); }
	double clientTop() const { return location().y + inset(Border::Top); }
	double clientRight() const { return actualRight() - inset(Border::Right); }
	double clientBottom() const { return actualBottom() - inset(Border::Bottom); }
	RRect clientRectangle() const { return RRect::FromLTRB(clientLeft(), clientTop(), clientRight(), clientBottom()); }

	const std::shared_ptr<BoxDocument>& document() const { return document_; }

protected:
	explicit CssBoxProperties(std::shared_ptr<BoxDocument> document);
	virtual const CssBoxProperties* GetParent() const = 0;

private:
	struct ActualValues {
		std::array<std::optional<double>, CssPropertyCount> lengths;
		std::array<std::optional<RColor>, CssPropertyCount> colors;
		std::optional<RSize> borderSpacing;
	};

	void Store(CssProperty property, std::string_view value) const;
	void StoreInterned(CssProperty property, const std::string& value) const;
	std::string NormalizeFontSize(std::string_view value) const;
	std::string NormalizeToPixels(CssProperty property, std::string_view value) const;
	void SpreadCornerRadius(std::string_view value);
	RPoint GetActualLocation() const;

	std::shared_ptr<RFont> MakeFont() const;
	double FontSizeInPoints() const;
	ActualValues& actual() const;
	double CachedLength(CssProperty property, double hundredPercent) const;

	const std::shared_ptr<BoxDocument> document_;
	mutable SharedStyle style;
	mutable RPoint location_;
	mutable std::shared_ptr<RFont> font;
	mutable std::unique_ptr<ActualValues> actual_; // only boxes that are laid out pay for these
	std::optional<double> wordSpacing;
};

} // namespace Velmora::Html

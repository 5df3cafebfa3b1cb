#pragma once

#include "velmora/platform/html/boxes/BoxDocument.h"
#include "velmora/platform/html/css/CssProperty.h"
#include "velmora/platform/html/drawing/RFont.h"

#include <array>
#include <memory>

namespace velmora::Html {

struct RTextShadow {
	bool outline = false;
	std::string color; // as written in the stylesheet
	// The offsets of a drop shadow, or the outline's width in both.
	float x = 0;
	float y = 0;
};

// A box's CSS properties and geometry. Properties are stored as text. Their computed values (pixels, colours, fonts)
// are calculated on first use and cached; setting a padding, border width or colour resets the cached value, other
// setters do not.
//
// Lengths in "em" and "ex" require font metrics, which only a drawing backend has. Without one, read the text values.
class CssBoxProperties {
public:
	virtual ~CssBoxProperties() = default;
	CssBoxProperties(const CssBoxProperties&) = delete;
	CssBoxProperties& operator=(const CssBoxProperties&) = delete;

	// Empty when not set. The view is valid as long as the tree.
	std::string_view operator[](CssProperty property) const { return *(*style)[static_cast<std::size_t>(property)]; }
	std::string_view display() const { return (*this)[CssProperty::Display]; }
	std::string_view position() const { return (*this)[CssProperty::Position]; }

	// Normalizes font sizes, line heights, indents and word spacings. "corner-radius" sets all four corners.
	void Set(CssProperty property, std::string_view value);
	// `top` is the property of the top side, such as MarginTop.
	void SetAllSides(CssProperty top, std::string_view value);
	// By CSS name, such as "margin-top". Unknown names are ignored. GetPropertyValue cannot return unknown names and
	// text shadows.
	void SetPropertyValue(std::string_view name, std::string_view value);
	std::optional<std::string_view> GetPropertyValue(std::string_view name) const;
	// Copies inherited properties, or all of them, from a box of the same tree.
	void InheritStyle(const CssBoxProperties& from, bool everything = false);
	// Call it when the box is fully styled: boxes with equal properties then share one copy.
	void ShareStyle() const { style = document_->Intern(style); }

	// Sets the font family "default" for this box and its ancestors if they have none.
	const RFont& actualFont() const;
	RFontStyle actualFontStyle() const;
	double GetEmHeight() const { return actualFont().height(); }
	// The text shadow of this box, or of its nearest ancestor that has one.
	std::optional<RTextShadow> textShadows() const;

	double ResolveLength(std::string_view length, double hundredPercent) const;
	// Changes "auto" to "0". Percentages are resolved at every call, since they depend on the width.
	double actualMargin(Border side) const;
	double actualPadding(Border side) const;
	double actualBorderWidth(Border side) const;
	// The distance from the box's edge to its content: border and padding.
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
	// For any property that holds a colour.
	RColor actualColor(CssProperty property = CssProperty::Color) const;
	// The width of a space. 0 until MeasureWordSpacing was called.
	double actualWordSpacing() const { return wordSpacing.value_or(0); }
	void MeasureWordSpacing(RGraphics& graphics);

	// Position and size of the border box, set by layout. The location of a fixed box results from "left" and "top".
	RPoint location() const;
	void SetLocation(RPoint location) { location_ = location; }
	RSize size;
	double collapsedMarginTop = 0;

	RRect bounds() const { return RRect::At(location(), size); }
	double actualRight() const { return location().x + size.width; }
	double actualBottom() const { return location().y + size.height; }
	void SetActualRight(double right) { size.width = right - location().x; }
	void SetActualBottom(double bottom) { size.height = bottom - location().y; }

	// The content box, without borders and paddings.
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
	mutable std::unique_ptr<ActualValues> actual_; // allocated only for boxes that are laid out
	std::optional<double> wordSpacing;
};

} // namespace velmora::Html

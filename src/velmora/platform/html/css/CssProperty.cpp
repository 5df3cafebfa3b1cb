/*
 * Keeps the fixed table of CSS properties with their names, initial values and inheritance rules,
 * and answers two queries on it. Code that already has a property can read its row from the span,
 * while code that has a name from CSS text gets the property through a hash map. The map is filled
 * from the same table, so a new row can be found by name without further changes. Once the map
 * exists, nothing here is modified again.
 */
#include "velmora/platform/html/css/CssProperty.h"

#include <unordered_map>

namespace velmora::Html {

namespace {

using enum CssProperty;
using enum Inheritance;

// The position of a row must equal the numeric value of its property, because AllCssProperties
// promises that order to its callers. MarginLeft, for example, has the value 3 and is row 3,
// counting from 0. A new property therefore needs its enumerator and its row at the same position.
// Lookup by name does not depend on the order, since it uses the property stored in the row, so
// swapped rows would show up only where the table is indexed.
constexpr CssPropertyInfo Properties[] = {
	{MarginTop, "margin-top", "0", WithEverything},
	{MarginRight, "margin-right", "0", WithEverything},
	{MarginBottom, "margin-bottom", "0", WithEverything},
	{MarginLeft, "margin-left", "0", WithEverything},
	{PaddingTop, "padding-top", "0", WithEverything},
	{PaddingRight, "padding-right", "0", WithEverything},
	{PaddingBottom, "padding-bottom", "0", WithEverything},
	{PaddingLeft, "padding-left", "0", WithEverything},
	{BorderTopWidth, "border-top-width", "medium", WithEverything},
	{BorderRightWidth, "border-right-width", "medium", WithEverything},
	{BorderBottomWidth, "border-bottom-width", "medium", WithEverything},
	{BorderLeftWidth, "border-left-width", "medium", WithEverything},
	{BorderTopStyle, "border-top-style", "none", WithEverything},
	{BorderRightStyle, "border-right-style", "none", WithEverything},
	{BorderBottomStyle, "border-bottom-style", "none", WithEverything},
	{BorderLeftStyle, "border-left-style", "none", WithEverything},
	{BorderTopColor, "border-top-color", "black", WithEverything},
	{BorderRightColor, "border-right-color", "black", WithEverything},
	{BorderBottomColor, "border-bottom-color", "black", WithEverything},
	{BorderLeftColor, "border-left-color", "black", WithEverything},
	{CornerRadius, "corner-radius", "0", WithEverything},
	{CornerNwRadius, "corner-nw-radius", "0", WithEverything},
	{CornerNeRadius, "corner-ne-radius", "0", WithEverything},
	{CornerSeRadius, "corner-se-radius", "0", WithEverything},
	{CornerSwRadius, "corner-sw-radius", "0", WithEverything},
	{Width, "width", "auto", WithEverything},
	{Height, "height", "auto", WithEverything},
	{MaxWidth, "max-width", "none", WithEverything},
	{MaxHeight, "max-height", "none", WithEverything},
	{Top, "top", "auto", WithEverything},
	{Right, "right", "", WithEverything},
	{Bottom, "bottom", "", WithEverything},
	{Left, "left", "auto", WithEverything},
	{Position, "position", "static", WithEverything},
	{Float, "float", "none", WithEverything},
	{Display, "display", "inline", WithEverything},
	{Overflow, "overflow", "visible", WithEverything},
	{Transform, "transform", "", Never},
	{Visibility, "visibility", "visible", Always},
	{Content, "content", "normal", Never},
	{PageBreakInside, "page-break-inside", "auto", Never},
	{Color, "color", "black", Always},
	{FontFamily, "font-family", "", Always},
	{FontSize, "font-size", "medium", Always},
	{FontStyle, "font-style", "normal", Always},
	{FontWeight, "font-weight", "normal", Always},
	{FontVariant, "font-variant", "normal", Always},
	{LineHeight, "line-height", "normal", Always},
	{TextIndent, "text-indent", "0", Always},
	{WordSpacing, "word-spacing", "normal", WithEverything},
	{TextAlign, "text-align", "", Always},
	{VerticalAlign, "vertical-align", "baseline", Always},
	{TextDecoration, "text-decoration", "", WithEverything},
	{WhiteSpace, "white-space", "normal", Always},
	{WordBreak, "word-break", "normal", Always},
	{Direction, "direction", "ltr", Always},
	{BackgroundColor, "background-color", "transparent", WithEverything},
	{BackgroundGradient, "background-gradient", "none", WithEverything},
	{BackgroundGradientAngle, "background-gradient-angle", "90", WithEverything},
	{BackgroundPosition, "background-position", "0% 0%", WithEverything},
	{BackgroundRepeat, "background-repeat", "repeat", WithEverything},
	{BackgroundImage, "background-image", "none", WithEverything},
	{BackgroundImagePortrait, "background-image-portrait", "none", Never},
	{BackgroundImageLandscape, "background-image-landscape", "none", Never},
	{ListStyle, "list-style", "", Always},
	{ListStyleType, "list-style-type", "disc", Always},
	{ListStyleImage, "list-style-image", "", Always},
	{ListStylePosition, "list-style-position", "outside", Always},
	{BorderSpacing, "border-spacing", "0", Always},
	{BorderCollapse, "border-collapse", "separate", Always},
	{EmptyCells, "empty-cells", "show", Always},
	{TextShadowTopX, "text-shadow-top-x", "", Never},
	{TextShadowRightX, "text-shadow-right-x", "", Never},
	{TextShadowBottomX, "text-shadow-bottom-x", "", Never},
	{TextShadowLeftX, "text-shadow-left-x", "", Never},
	{TextShadowTopY, "text-shadow-top-y", "", Never},
	{TextShadowRightY, "text-shadow-right-y", "", Never},
	{TextShadowBottomY, "text-shadow-bottom-y", "", Never},
	{TextShadowLeftY, "text-shadow-left-y", "", Never},
	{TextShadowTopColor, "text-shadow-top-color", "", Never},
	{TextShadowRightColor, "text-shadow-right-color", "", Never},
	{TextShadowBottomColor, "text-shadow-bottom-color", "", Never},
	{TextShadowLeftColor, "text-shadow-left-color", "", Never},
};
// Catches a missing or an extra row, but not two rows in the wrong order. CssPropertyCount is
// derived from TextShadowLeftColor, so an enumerator added after that one also requires a change
// to the constant.
static_assert(std::size(Properties) == CssPropertyCount);

} // namespace

// The span refers to a constant with static storage, so callers may keep it for as long as the
// program runs.
std::span<const CssPropertyInfo> AllCssProperties() { return Properties; }

// Shorthands such as "margin" have no row and give an empty result, as do "Margin-Top" and names
// with surrounding spaces.
std::optional<CssProperty> FindCssProperty(std::string_view name) {
	// Built on the first call. C++ lets only one thread run this initializer, and the map is
	// constant afterwards, so lookups need no lock.
	static const auto byName = [] {
		// The keys are views of the string literals in the table, which outlive the map, so no
		// name is copied.
		std::unordered_map<std::string_view, CssProperty> properties;
		for (const CssPropertyInfo& info : Properties) properties.emplace(info.name, info.property);
		return properties;
	}();
	const auto found = byName.find(name);
	return found == byName.end() ? std::nullopt : std::optional(found->second);
}

} // namespace velmora::Html

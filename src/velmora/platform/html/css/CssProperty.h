#pragma once

#include "velmora/platform/html/drawing/Geometry.h"

#include <cstdint>
#include <optional>
#include <span>
#include <string_view>

namespace velmora::Html {

// All longhand properties that a box stores. The four sides of a property are consecutive, in the order of Border.
// clang-format off
enum class CssProperty : std::uint8_t {
	MarginTop, MarginRight, MarginBottom, MarginLeft,
	PaddingTop, PaddingRight, PaddingBottom, PaddingLeft,
	BorderTopWidth, BorderRightWidth, BorderBottomWidth, BorderLeftWidth,
	BorderTopStyle, BorderRightStyle, BorderBottomStyle, BorderLeftStyle,
	BorderTopColor, BorderRightColor, BorderBottomColor, BorderLeftColor,
	CornerRadius, CornerNwRadius, CornerNeRadius, CornerSeRadius, CornerSwRadius,
	Width, Height, MaxWidth, MaxHeight, Top, Right, Bottom, Left,
	Position, Float, Display, Overflow, Transform, Visibility, Content, PageBreakInside,
	Color, FontFamily, FontSize, FontStyle, FontWeight, FontVariant,
	LineHeight, TextIndent, WordSpacing, TextAlign, VerticalAlign, TextDecoration, WhiteSpace, WordBreak, Direction,
	BackgroundColor, BackgroundGradient, BackgroundGradientAngle, BackgroundPosition, BackgroundRepeat,
	BackgroundImage, BackgroundImagePortrait, BackgroundImageLandscape,
	ListStyle, ListStyleType, ListStyleImage, ListStylePosition,
	BorderSpacing, BorderCollapse, EmptyCells,
	TextShadowTopX, TextShadowRightX, TextShadowBottomX, TextShadowLeftX,
	TextShadowTopY, TextShadowRightY, TextShadowBottomY, TextShadowLeftY,
	TextShadowTopColor, TextShadowRightColor, TextShadowBottomColor, TextShadowLeftColor,
};
// clang-format on

inline constexpr std::size_t CssPropertyCount = static_cast<std::size_t>(CssProperty::TextShadowLeftColor) + 1;

enum class Inheritance : std::uint8_t {
	Never,
	WithEverything, // only when another box's complete style is copied
	Always,
};

struct CssPropertyInfo {
	CssProperty property;
	std::string_view name;
	std::string_view initialValue; // empty: unset
	Inheritance inheritance;
};

// In the order of CssProperty.
std::span<const CssPropertyInfo> AllCssProperties();
// The name must match exactly, such as "margin-top".
std::optional<CssProperty> FindCssProperty(std::string_view name);

// OfSide(MarginTop, Border::Left) is MarginLeft.
constexpr CssProperty OfSide(CssProperty top, Border side) {
	return static_cast<CssProperty>(static_cast<int>(top) + static_cast<int>(side));
}

} // namespace velmora::Html

#pragma once

#include "velmora/platform/html/css/Viewport.h"
#include "velmora/platform/html/drawing/RColor.h"

#include <optional>
#include <string_view>

namespace velmora::Html {

class RAdapter;

// How to resolve relative lengths.
struct LengthContext {
	double hundredPercent = 0;
	double em = 0;
	std::string_view defaultUnit = {}; // unit of a number without one; if empty, such a number counts as 0
	bool fontAdjust = false; // convert pixels to points (factor 0.75)
	bool returnPoints = false; // return points instead of pixels
};

// Converts CSS values to pixels, numbers or colours. Never fails: invalid values give 0 or no colour. Colour names are
// looked up in the adapter, so without one they are unknown.
class CssValueParser {
public:
	CssValueParser(RAdapter* adapter, Viewport canvas) : adapter_(adapter), canvas(canvas) {}

	RAdapter* adapter() const { return adapter_; }

	// One "vw" or "vh" is rounded down to whole pixels: 10 on a canvas of 1080.
	double ParseLength(std::string_view length, const LengthContext& context) const;
	static double ParseNumber(std::string_view number, double hundredPercent);
	// Ignores the unit. A percentage gives a fraction, 1 being 100%.
	static double ParseBareNumber(std::string_view length);
	// Empty when the text does not end with a unit.
	static std::string_view GetUnit(std::string_view length);
	// Only checks for a number followed by a percent sign or any two characters.
	static bool IsValidLength(std::string_view value);
	// Accepts digits with at most one decimal point.
	static bool IsFloat(std::string_view text);

	// Accepts "#rgb", "#rrggbb", "rgb(r,g,b)", "rgba(r,g,b,a)" with an alpha from 0 to 255, and colour names.
	std::optional<RColor> TryGetColor(std::string_view text) const;
	bool IsColorValid(std::string_view text) const { return TryGetColor(text).has_value(); }
	// Returns an empty colour for malformed text, and black for values out of range and unknown names.
	RColor GetActualColor(std::string_view text) const;

private:
	double FactorOf(std::string_view unit, const LengthContext& context) const;

	RAdapter* adapter_;
	Viewport canvas;
};

} // namespace velmora::Html

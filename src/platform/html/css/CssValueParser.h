#pragma once

#include "platform/html/css/Viewport.h"
#include "platform/html/drawing/RColor.h"

#include <optional>
#include <string_view>

namespace Velmora::Html {

class RAdapter;

// What a length is measured against.
struct LengthContext {
	double hundredPercent = 0;
	double em = 0;
	std::string_view defaultUnit = {}; // of a bare number, which is 0 without one
	bool fontAdjust = false;           // a pixel counts as 0.75 points
	bool returnPoints = false;         // a point counts as 1
};

// Turns the text of a CSS value into pixels, a number or a colour. Nothing here fails: what cannot be read is 0, or no
// colour. Colour names are the adapter's knowledge, so without an adapter no name is a colour.
class CssValueParser {
public:
	CssValueParser(RAdapter* adapter, Viewport canvas) : adapter_(adapter), canvas(canvas) {}

	RAdapter* adapter() const { return adapter_; }

	// A "vw" or "vh" is a whole number of pixels: 10 on a canvas of 1080.
	double ParseLength(std::string_view length, const LengthContext& context) const;
	static double ParseNumber(std::string_view number, double hundredPercent);
	// The number with its unit dropped; of a percentage, the fraction of 1.
	static double ParseBareNumber(std::string_view length);
	// Empty when the text ends in none.
	static std::string_view GetUnit(std::string_view length);
	// A number before a percent sign or before any two characters.
	static bool IsValidLength(std::string_view value);
	// Digits, with one point at most.
	static bool IsFloat(std::string_view text);

	// "#rgb", "#rrggbb", "rgb(r,g,b)", "rgba(r,g,b,a)" with an alpha from 0 to 255, or a name.
	std::optional<RColor> TryGetColor(std::string_view text) const;
	bool IsColorValid(std::string_view text) const { return TryGetColor(text).has_value(); }
	// A malformed colour is empty; one that is out of range or cannot be looked up is black.
	RColor GetActualColor(std::string_view text) const;

private:
	double FactorOf(std::string_view unit, const LengthContext& context) const;

	RAdapter* adapter_;
	Viewport canvas;
};

} // namespace Velmora::Html

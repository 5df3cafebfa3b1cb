#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velmora::Html {

enum class CssUnit { None, Ems, Pixels, Ex, Inches, Centimeters, Milimeters, Points, Picas };

// A length as number and unit, not yet resolved to pixels. Numbers other than 0 need a unit or a percent sign. "vw" and
// "vh" are supported only by CssValueParser.
class CssLength {
public:
	explicit CssLength(std::string_view text);

	double number() const { return number_; } // for a percentage: a fraction, 1 being 100%
	CssUnit unit() const { return unit_; }
	bool isPercentage() const { return isPercentage_; }
	bool isRelative() const { return unit_ == CssUnit::Ems || unit_ == CssUnit::Ex || unit_ == CssUnit::Pixels; }
	bool hasError() const { return hasError_; }
	bool isPositivePixels() const { return number_ > 0 && unit_ == CssUnit::Pixels; }

	// Rounded to one decimal. Both throw InvalidOperationException if this is not a valid length in ems.
	CssLength ConvertEmToPoints(double emSize) const { return ConvertEms(emSize, "pt"); }
	CssLength ConvertEmToPixels(double pixelFactor) const { return ConvertEms(pixelFactor, "px"); }

	// Empty if the length is invalid.
	std::string ToText() const;

	// Expects a lower-case abbreviation. Returns None for unknown ones.
	static CssUnit UnitOf(std::string_view abbreviation);
	// Finds all unsigned numbers with units: "4px 8px" contains two.
	static std::vector<std::string_view> FindAll(std::string_view value);
	// The length of the unsigned number at the end of the text, or 0.
	static std::size_t TrailingNumberLength(std::string_view text);

private:
	CssLength ConvertEms(double factor, const char* unit) const;

	double number_ = 0;
	CssUnit unit_ = CssUnit::None;
	bool isPercentage_ = false;
	bool hasError_ = false;
};

} // namespace velmora::Html

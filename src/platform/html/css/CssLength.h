#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Velmora::Html {

enum class CssUnit { None, Ems, Pixels, Ex, Inches, Centimeters, Milimeters, Points, Picas };

// One length as a number and a unit, without resolving it. A number other than 0 needs a unit or a percent sign;
// "vw" and "vh" are errors here and known to CssValueParser only.
class CssLength {
public:
	explicit CssLength(std::string_view text);

	double number() const { return number_; } // of a percentage: the fraction of 1
	CssUnit unit() const { return unit_; }
	bool isPercentage() const { return isPercentage_; }
	bool isRelative() const { return unit_ == CssUnit::Ems || unit_ == CssUnit::Ex || unit_ == CssUnit::Pixels; }
	bool hasError() const { return hasError_; }
	bool isPositivePixels() const { return number_ > 0 && unit_ == CssUnit::Pixels; }

	// To one decimal. Both throw InvalidOperationException unless this is a valid length in ems.
	CssLength ConvertEmToPoints(double emSize) const { return ConvertEms(emSize, "pt"); }
	CssLength ConvertEmToPixels(double pixelFactor) const { return ConvertEms(pixelFactor, "px"); }

	// Empty for an error.
	std::string ToText() const;

	// By its abbreviation in lower case; None for anything else.
	static CssUnit UnitOf(std::string_view abbreviation);
	// Every unsigned number with a unit inside a value: "4px 8px" has two.
	static std::vector<std::string_view> FindAll(std::string_view value);
	// The length of the unsigned number in which a text ends; 0 when there is none.
	static std::size_t TrailingNumberLength(std::string_view text);

private:
	CssLength ConvertEms(double factor, const char* unit) const;

	double number_ = 0;
	CssUnit unit_ = CssUnit::None;
	bool isPercentage_ = false;
	bool hasError_ = false;
};

} // namespace Velmora::Html

/*
 * Reads a length from text and converts or prints it. The constructor does not throw on malformed
 * text but records an error, which ConvertEms and ToText check. UnitOf serves the constructor and
 * FindAll alike, so both know the same units.
 */
#include "velmora/platform/html/css/CssLength.h"

#include "velmora/base/Exception.h"
#include "velmora/base/text/Format.h"
#include "velmora/platform/html/text/Scan.h"

namespace velmora::Html {

// In the order of CssUnit.
static constexpr std::string_view Abbreviations[] = {"", "em", "px", "ex", "in", "cm", "mm", "pt", "pc"};

CssLength::CssLength(std::string_view text) {
	if (text.empty() || text == "0") return;
	if (text.ends_with('%')) {
		// "50%" is stored as 0.5. An unreadable number counts as 0.
		number_ = ParseDecimal(text.substr(0, text.size() - 1)).value_or(0) / 100;
		isPercentage_ = true;
		return;
	}
	// Assumed until both number and unit are read. "12" keeps its number but stays invalid for
	// lack of a unit.
	hasError_ = true;
	if (text.size() < 3) {
		number_ = ParseDecimal(text).value_or(0);
		return;
	}
	unit_ = UnitOf(text.substr(text.size() - 2));
	if (unit_ == CssUnit::None) return;
	const std::optional<double> number = ParseDecimal(text.substr(0, text.size() - 2));
	number_ = number.value_or(0);
	hasError_ = !number;
}

CssLength CssLength::ConvertEms(double factor, const char* unit) const {
	if (hasError_) throw InvalidOperationException("Invalid length");
	if (unit_ != CssUnit::Ems) throw InvalidOperationException("Length is not in ems");
	// Goes through text to round: 1.5em with a factor of 10 becomes "15.0px", which is parsed
	// again.
	return CssLength(velmora::ToText(static_cast<float>(number_ * factor), "0.0") + unit);
}

std::string CssLength::ToText() const {
	if (hasError_) return {};
	if (isPercentage_) return velmora::ToText(number_ * 100) + "%";
	return velmora::ToText(number_).append(Abbreviations[static_cast<int>(unit_)]);
}

CssUnit CssLength::UnitOf(std::string_view abbreviation) {
	const auto found = std::ranges::find(Abbreviations, abbreviation);
	// The position in the table is the enum value, so both lists must keep the same order.
	return found == std::end(Abbreviations) ? CssUnit::None : static_cast<CssUnit>(found - Abbreviations);
}

std::vector<std::string_view> CssLength::FindAll(std::string_view value) {
	std::vector<std::string_view> lengths;
	// Here `unit` is where a unit might start, right after a digit. In "4px 8px" it matches at 1
	// and 5.
	for (std::size_t unit = 1; unit + 2 <= value.size(); ++unit) {
		if (!IsDigit(value[unit - 1]) || UnitOf(Lower(value.substr(unit, 2))) == CssUnit::None) continue;
		lengths.push_back(Slice(value, unit - TrailingNumberLength(value.substr(0, unit)), unit + 2));
	}
	return lengths;
}

std::size_t CssLength::TrailingNumberLength(std::string_view text) {
	constexpr std::string_view digits = "0123456789";
	std::size_t begin = text.find_last_not_of(digits) + 1;
	if (begin == text.size()) return 0;
	// Continues over a decimal point: in "1.5" the start moves from 2 to 0, giving 3. With only
	// digits, npos + 1 wraps to 0.
	if (begin > 0 && text[begin - 1] == '.') begin = text.substr(0, begin - 1).find_last_not_of(digits) + 1;
	return text.size() - begin;
}

} // namespace velmora::Html

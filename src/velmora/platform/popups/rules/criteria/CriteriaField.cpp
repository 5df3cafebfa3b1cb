/*
 * Turns text into typed values and orders them for the comparisons in criteria. FromText tries a
 * boolean first, then a number, and keeps anything else as text. Compare orders two values only if
 * they have the same type, and leaves texts to Collate.
 */
#include "velmora/platform/popups/rules/criteria/CriteriaField.h"

#include "velmora/base/text/Numbers.h"
#include "velmora/base/text/Text.h"

#include <cmath>
#include <unicode/coll.h>

namespace velmora::Popups {

namespace {

// Sorts alphabetically on every device: "apple" before "Berry".
std::partial_ordering Collate(const std::string& left, const std::string& right) {
	UErrorCode status = U_ZERO_ERROR;
	const std::unique_ptr<icu::Collator> collator(icu::Collator::createInstance(icu::Locale::getRoot(), status));
	// Without a collator, the texts are compared byte by byte.
	if (U_FAILURE(status)) return left <=> right;
	return static_cast<int>(collator->compareUTF8(left, right, status)) <=> 0;
}

} // namespace

CriteriaField CriteriaField::FromText(const std::string& text, Culture culture) {
	if (EqualsIgnoreCase(Trim(text), "true")) return CriteriaField(true);
	if (EqualsIgnoreCase(Trim(text), "false")) return CriteriaField(false);
	// Where the decimal point is a comma, "1,5" becomes 1.5. Otherwise commas are dropped as group
	// separators, and "1,234" becomes 1234.
	const bool hasDecimalComma = std::ranges::count(text, ',') == 1 && !text.contains('.') &&
		velmora::ToText(0.5, "0.0", culture) == "0,5";
	double number = 0;
	if (TryParse(Replace(text, ",", hasDecimalComma ? "." : ""), number) && std::isfinite(number))
		return Number(number);
	return CriteriaField(text);
}

std::optional<std::partial_ordering> CriteriaField::Compare(const CriteriaField& right) const {
	// Two missing values are unordered too, so they are not equal. Both checks precede the type
	// check, as a missing value is no type mismatch.
	if (!hasValue()) return std::partial_ordering::unordered;
	if (!right.hasValue()) return std::partial_ordering::greater;
	if (value.index() != right.value.index()) return std::nullopt;
	if (const auto* text = std::get_if<std::string>(&value)) return Collate(*text, std::get<std::string>(right.value));
	return value <=> right.value;
}

const char* CriteriaField::typeName() const {
	// In the order of the alternatives of Value, as its index selects the name.
	static constexpr const char* names[] = {"NULL", "Double", "Boolean", "String"};
	return names[value.index()];
}

std::string CriteriaField::ToText() const {
	if (const auto* number = std::get_if<double>(&value)) return velmora::ToText(*number);
	if (const auto* flag = std::get_if<bool>(&value)) return velmora::ToText(*flag);
	return hasValue() ? std::get<std::string>(value) : "";
}

} // namespace velmora::Popups

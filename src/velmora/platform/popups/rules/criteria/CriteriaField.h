#pragma once

#include "velmora/base/text/Format.h"

#include <compare>
#include <optional>
#include <string>
#include <variant>

namespace velmora::Popups {

// A value in a criterion: a number, a boolean, a text, or none.
class CriteriaField {
public:
	CriteriaField() = default;
	static CriteriaField Number(double number) { return CriteriaField(number); }
	// Converts the text to a boolean or a number if possible. A single comma is the decimal point where the culture
	// writes it so.
	static CriteriaField FromText(const std::string& text, Culture culture = Culture::Invariant);

	bool hasValue() const { return value.index() != 0; }
	// Empty if the types differ. A field without a value is unordered as the left operand, and less than any value as
	// the right one.
	std::optional<std::partial_ordering> Compare(const CriteriaField& right) const;

	const char* typeName() const;
	std::string ToText() const;

private:
	using Value = std::variant<std::monostate, double, bool, std::string>;
	explicit CriteriaField(Value value) : value(std::move(value)) {}

	Value value;
};

} // namespace velmora::Popups

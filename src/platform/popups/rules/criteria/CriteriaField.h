#pragma once

#include <compare>
#include <optional>
#include <string>
#include <variant>

namespace Velmora::Popups {

// One value that criteria compare: a number, a flag, a text, or none.
class CriteriaField {
public:
	CriteriaField() = default;
	static CriteriaField Number(double number) { return CriteriaField(number); }
	// A flag or a number where the text reads as one.
	static CriteriaField FromText(const std::string& text);

	bool hasValue() const { return value.index() != 0; }
	// Absent for values of different kinds. A field without a value is unordered on the left, and less than any value
	// on the right.
	std::optional<std::partial_ordering> Compare(const CriteriaField& right) const;

	const char* typeName() const;
	std::string ToText() const;

private:
	using Value = std::variant<std::monostate, double, bool, std::string>;
	explicit CriteriaField(Value value) : value(std::move(value)) {}

	Value value;
};

} // namespace Velmora::Popups

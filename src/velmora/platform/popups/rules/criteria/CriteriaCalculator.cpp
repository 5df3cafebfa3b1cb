/*
 * Evaluates a criterion with two stacks, one for operators and one for operands. Calculate reads
 * the parts from left to right and lets the fetcher turn operands into values, while
 * ResolveOneOperation replaces the topmost operands by their result. Comparisons, including those
 * that search a list, end in Order. It reports differing types and makes them unordered, so the
 * evaluation goes on, whereas a malformed expression throws.
 */
#include "velmora/platform/popups/rules/criteria/CriteriaCalculator.h"

#include "velmora/base/text/Format.h"
#include "velmora/platform/popups/monitoring/PopupOffersAnalyticsHandler.h"

namespace velmora::Popups {

namespace {

using enum CriteriaOperator;
using FieldList = std::vector<CriteriaField>;

// Indexed by CriteriaOperator.
constexpr std::string_view OperatorNames[] = {
	"$LENGTH", "$MAX", "$MIN", "$GT", "$LT", "$GEQ", "$LEQ", "$EQ", "$NEQ", "$CONTAINS", "$NCONTAINS"};

// A single "$" is an operand, while "$5" is taken for an operator and rejected by GetOperator.
bool IsOperator(const std::string& part) { return part.size() > 1 && part.front() == '$'; }

// Relies on the enum listing the unary operators before GreaterThan.
bool IsUnaryOperator(CriteriaOperator kind) { return kind < GreaterThan; }

CriteriaOperator GetOperator(const std::string& part) {
	const auto found = std::ranges::find(OperatorNames, part);
	if (found == std::end(OperatorNames)) throw MalformedCriteriaException("unknown operator: " + part);
	return static_cast<CriteriaOperator>(found - OperatorNames);
}

template<class T>
const T& Require(const Operand& operand, const std::string& problem) {
	if (const T* value = std::get_if<T>(&operand)) return *value;
	throw MalformedCriteriaException(problem);
}

template<class T>
T Pop(std::vector<T>& stack) {
	T top = std::move(stack.back());
	stack.pop_back();
	return top;
}

} // namespace

bool CriteriaCalculator::Calculate(const TriggerEvent& event, const std::vector<std::string>& operation) const {
	std::vector<CriteriaOperator> operators;
	std::vector<Operand> operands;
	// With a party of four, "$LENGTH", "*party", "$GEQ", "3" runs like this: the list is pushed,
	// "$GEQ" first resolves the waiting "$LENGTH" to 4, then 3 is pushed, and the last loop
	// computes 4 >= 3.
	for (const std::string& part : operation) {
		if (!IsOperator(part)) {
			operands.push_back(fetcher.Fetch(part, event));
			continue;
		}
		const CriteriaOperator kind = GetOperator(part);
		// Operators of equal precedence are evaluated from right to left.
		while (!IsUnaryOperator(kind) && !operators.empty() && IsUnaryOperator(operators.back()))
			ResolveOneOperation(operators, operands);
		operators.push_back(kind);
	}
	while (!operators.empty()) ResolveOneOperation(operators, operands);
	if (operands.size() != 1) throw MalformedCriteriaException("should have just one result operand");
	// A lone constant such as "true" is a field, not the result of a comparison, and is rejected
	// here.
	return Require<bool>(operands.front(), "should have bool result");
}

void CriteriaCalculator::ResolveOneOperation(
	std::vector<CriteriaOperator>& operators, std::vector<Operand>& operands) const {
	const CriteriaOperator kind = Pop(operators);
	if (IsUnaryOperator(kind)) {
		if (operands.empty()) throw MalformedCriteriaException("unary operator requires at least one operand");
		operands.back() = DoUnaryOperation(kind, operands.back());
		return;
	}
	if (operands.size() < 2) throw MalformedCriteriaException("binary operator requires at least two operands");
	const Operand right = Pop(operands);
	operands.back() = DoBinaryOperation(operands.back(), kind, right);
}

CriteriaField CriteriaCalculator::DoUnaryOperation(CriteriaOperator kind, const Operand& operand) const {
	const FieldList list = Require<FieldList>(operand, ToText(kind) + "operator requires an list operand");
	if (kind == Length) return CriteriaField::Number(static_cast<double>(list.size()));
	// The largest or smallest item of an empty list is a field without a value, which can still be
	// compared.
	if (list.empty()) return {};
	const CriteriaField* best = &list.front();
	// Only a strictly better item replaces the best one, so the first of equal items stays. If the
	// first item is a number, texts are reported as mismatches and passed over.
	for (const CriteriaField& item : list)
		if (Compare(item, kind == Max ? GreaterThan : LessThan, *best)) best = &item;
	return *best;
}

bool CriteriaCalculator::DoBinaryOperation(const Operand& left, CriteriaOperator kind, const Operand& right) const {
	if (kind != Contains && kind != DoesNotContains) {
		// An operand that was not found holds nothing, so it throws here instead of making the
		// comparison false.
		const auto field = Require<CriteriaField>(left, "left operand should be a field");
		return Compare(field, kind, Require<CriteriaField>(right, "right operand should be a field"));
	}
	const auto list = Require<FieldList>(left, "left operand should be a list");
	const auto wanted = Require<CriteriaField>(right, "right operand should be a field");
	const bool isFound = std::ranges::any_of(list, [&](const auto& item) { return Compare(item, Equal, wanted); });
	// For "$NCONTAINS" and a list of 1 and 2 without the wanted 3, both sides are false, so the
	// result is true.
	return isFound == (kind == Contains);
}

bool CriteriaCalculator::Compare(const CriteriaField& left, CriteriaOperator kind, const CriteriaField& right) const {
	switch (kind) {
	case GreaterThan: return Order(left, ">", right) > 0;
	case LessThan: return Order(left, "<", right) < 0;
	// Differing types are reported twice here, once for "==" and once for ">".
	case GreaterThanOrEqual: return Compare(left, Equal, right) || Compare(left, GreaterThan, right);
	case LessThanOrEqual: return Compare(left, Equal, right) || Compare(left, LessThan, right);
	case NotEqual: return !Compare(left, Equal, right);
	default: return Order(left, "==", right) == 0;
	}
}

std::partial_ordering CriteriaCalculator::Order(
	const CriteriaField& left, const char* symbol, const CriteriaField& right) const {
	if (const auto order = left.Compare(right)) return *order;
	analytics->SendEvent("ra:operation-type-mismatch",
		{{"operator", symbol}, {"left_field_type", left.typeName()}, {"left_field_value", left.ToText()},
			{"right_field_type", right.typeName()}, {"right_field_value", right.ToText()}});
	return std::partial_ordering::unordered;
}

} // namespace velmora::Popups

#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/Exception.h"
#include "velmora/platform/popups/rules/criteria/CriteriaFieldFetcher.h"

namespace velmora::Popups {

EXCEPTION(MalformedCriteriaException, Exception);

// The first three are unary operators for lists, and take precedence over the binary ones.
ENUM(CriteriaOperator, Length, Max, Min, GreaterThan, LessThan, GreaterThanOrEqual, LessThanOrEqual, Equal, NotEqual,
	Contains, DoesNotContains);

// Evaluates the expression of a criterion, such as ["$LENGTH", "*party", "$GEQ", "3"], with the shunting-yard
// algorithm. Parentheses and logical operators are not supported. Values of different types are reported, and only "not
// equal" is true for them.
class CriteriaCalculator {
public:
	CriteriaCalculator(CriteriaFieldFetcher fetcher, std::shared_ptr<PopupOffersAnalyticsHandler> analytics)
		: fetcher(std::move(fetcher)), analytics(std::move(analytics)) {}

	// Throws MalformedCriteriaException when the expression is invalid.
	bool Calculate(const TriggerEvent& event, const std::vector<std::string>& operation) const;

private:
	void ResolveOneOperation(std::vector<CriteriaOperator>& operators, std::vector<Operand>& operands) const;
	CriteriaField DoUnaryOperation(CriteriaOperator kind, const Operand& operand) const;
	bool DoBinaryOperation(const Operand& left, CriteriaOperator kind, const Operand& right) const;
	bool Compare(const CriteriaField& left, CriteriaOperator kind, const CriteriaField& right) const;
	std::partial_ordering Order(const CriteriaField& left, const char* symbol, const CriteriaField& right) const;

	const CriteriaFieldFetcher fetcher;
	const std::shared_ptr<PopupOffersAnalyticsHandler> analytics;
};

} // namespace velmora::Popups

#pragma once

#include "base/Enum.h"
#include "base/Exception.h"
#include "platform/popups/rules/criteria/CriteriaFieldFetcher.h"

namespace Velmora::Popups {

EXCEPTION(MalformedCriteriaException, Exception);

// The first three take a list, and bind tighter than the others, which take two operands.
ENUM(CriteriaOperator, Length, Max, Min, GreaterThan, LessThan, GreaterThanOrEqual, LessThanOrEqual, Equal, NotEqual,
	Contains, DoesNotContains);

// Evaluates the expression of a criterion, such as ["$LENGTH", "*party", "$GEQ", "3"], by the shunting-yard algorithm.
// There are no parentheses and no logical operators. Comparing values of different kinds is reported and gives false.
class CriteriaCalculator {
public:
	CriteriaCalculator(CriteriaFieldFetcher fetcher, std::shared_ptr<PopupOffersAnalyticsHandler> analytics)
		: fetcher(std::move(fetcher)), analytics(std::move(analytics)) {}

	// Throws MalformedCriteriaException.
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

} // namespace Velmora::Popups

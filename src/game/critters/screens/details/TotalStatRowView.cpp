/*
 * Splits one stat into its base, the part from equipment and the part from further bonuses, each
 * the difference between two successive values of the aggregator, so that the columns add up to
 * the total.
 */
#include "game/critters/screens/details/TotalStatRowView.h"

#include "game/critters/StatsAggregator.h"
#include "game/wallet/AmountText.h"
#include "velmora/base/text/Format.h"
#include "velmora/engine/text/Label.h"

namespace critters {

void TotalStatRowView::List(Members& m) {
	m("stat", stat)("baseValue", baseValue)("withEquipmentValue", withEquipmentValue);
	m("withModifiersValue", withModifiersValue)("totalValue", totalValue);
	m("isPercentage", isPercentage)("initialValue", initialValue);
}

void TotalStatRowView::Set(const StatsAggregator& aggregator) {
	const std::string unit = isPercentage ? "%" : "";
	// Zero counts as an addition and reads "+0"; a negative amount gets no plus.
	const auto addition = [&](std::int32_t amount) { return (amount < 0 ? "" : "+") + ToGroupedString(amount) + unit; };
	// With initialValue 100, a base of 50, 60 without bonus and a value of 75, the row reads 150,
	// +10, +15 and 175. initialValue goes into both ends but not into the differences.
	baseValue->SetText(ToGroupedString(initialValue + aggregator.baseValue()) + unit);
	withEquipmentValue->SetText(addition(aggregator.valueWithoutBonus() - aggregator.baseValue()));
	withModifiersValue->SetText(addition(aggregator.value() - aggregator.valueWithoutBonus()));
	totalValue->SetText(ToGroupedString(initialValue + aggregator.value()) + unit);
}

} // namespace critters

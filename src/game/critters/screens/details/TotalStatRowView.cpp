#include "game/critters/screens/details/TotalStatRowView.h"

#include "game/critters/StatsAggregator.h"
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
	const auto addition = [&](std::int32_t amount) { return Format(amount < 0 ? "{0}" : "+{0}", amount) + unit; };
	baseValue->SetText(std::to_string(initialValue + aggregator.baseValue()) + unit);
	withEquipmentValue->SetText(addition(aggregator.valueWithoutBonus() - aggregator.baseValue()));
	withModifiersValue->SetText(addition(aggregator.value() - aggregator.valueWithoutBonus()));
	totalValue->SetText(std::to_string(initialValue + aggregator.value()) + unit);
}

} // namespace critters

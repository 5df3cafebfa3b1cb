#pragma once

#include "game/critters/CharacterStat.h"
#include "velmora/engine/scene/Component.h"
#include "velmora/engine/scene/Object.h"

namespace velmora {
class Label;
}

namespace critters {

class StatsAggregator;

// One row of the stats table: base value, bonus of the equipment, bonus of skills and sets, and total.
class TotalStatRowView final : public Component {
public:
	CharacterStat stat{};

	void Set(const StatsAggregator& aggregator);

	void List(Members& m) override;

private:
	Ref<Label> baseValue;
	Ref<Label> withEquipmentValue;
	Ref<Label> withModifiersValue;
	Ref<Label> totalValue;
	bool isPercentage = false;
	std::int32_t initialValue = 0; // added to the base and the total
};

} // namespace critters

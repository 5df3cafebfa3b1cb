#pragma once

#include "game/critters/StatsAggregator.h"
#include "velmora/engine/scene/Component.h"

namespace critters {

// Base of the panels that show a critter's stats and preview the change by other equipment.
class BaseStatsView : public Component {
public:
	// deltaStats contains the previewed values themselves, not the differences. removing is true if the preview removes
	// an item.
	virtual void UpdateStats(std::int32_t powerScore, const CharacterStats& currentStats,
		const CharacterStats& deltaStats, bool removing) = 0;
};

} // namespace critters

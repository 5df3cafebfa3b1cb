#pragma once

#include "engine/scene/Component.h"
#include "game/critters/StatsAggregator.h"

// A panel that shows a critter's stats, and how they would change with other equipment.
class BaseStatsView : public Component {
public:
	// deltaStats are the whole previewed values, not differences. `removing`: the preview takes something off.
	virtual void UpdateStats(std::int32_t powerScore, const CharacterStats& currentStats,
		const CharacterStats& deltaStats, bool removing) = 0;
};

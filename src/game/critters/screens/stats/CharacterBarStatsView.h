#pragma once

#include "game/critters/screens/stats/BaseStatsView.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

#include <vector>

namespace velmora {
class Label;
}

namespace critters {

class StatBarView;

// A stats panel with a bar for each stat.
class CharacterBarStatsView final : public BaseStatsView {
public:
	// If the stat of a bar is missing, an error is logged and the bar keeps its value.
	void UpdateStats(std::int32_t powerScore, const CharacterStats& currentStats, const CharacterStats& deltaStats,
		bool removing) override;

	void List(Members& m) override;

private:
	Ref<Label> powerScoreText;
	std::vector<Ref<StatBarView>> bars;
};

} // namespace critters
